// The means of `npm run measure`. A case is a test in tests/AREA/NAME.measure.ts that reports its figures.
import type { Locator, Page } from '@playwright/test';

import { draw } from './page.ts';
import { expect, test } from './support.ts';

export type Figure = { what: string; value: number; limit: number; unit: string };

/** Puts a figure into the table. Over its limit it fails the case, which still goes on to its other figures. */
export function report(what: string, value: number, limit: number, unit = ''): void {
  const figure: Figure = { what, value: Math.ceil(value), limit, unit };
  test.info().annotations.push({ type: 'figure', description: JSON.stringify(figure) });
  expect.soft(figure.value, `${what} is over its limit`).toBeLessThanOrEqual(limit);
}

/** A long list keeps under 40 rows mounted. To count those of a covered screen, find them with `includeHidden`. */
export async function reportMountedRows(what: string, rows: Locator): Promise<void> {
  await expect(rows.first()).toBeAttached();
  report(what, await rows.count(), 39);
}

/** Nothing that `act` sets off may hold the page for over 50 ms. A browser tells of no shorter task: those read 0. */
export async function reportLongestTask(what: string, page: Page, act: () => Promise<unknown>): Promise<void> {
  const watch = await page.evaluateHandle(() => {
    const tasks: PerformanceEntry[] = [];
    const observer = new PerformanceObserver((list) => tasks.push(...list.getEntries()));
    observer.observe({ type: 'longtask' });
    return { tasks, observer };
  });
  await act();
  await draw(page);
  const longest = await watch.evaluate(({ tasks, observer }) => {
    tasks.push(...observer.takeRecords());
    observer.disconnect();
    return Math.max(0, ...tasks.map(({ duration }) => duration));
  });
  report(what, longest, 50, 'ms');
}

/**
 * What `act` costs a page that rests, until it rests again: seconds of the processor, which other programs don't
 * lengthen, and how often the page was laid out.
 */
export async function workOf(page: Page, act: () => Promise<unknown>) {
  const devtools = await page.context().newCDPSession(page);
  await devtools.send('Performance.enable', { timeDomain: 'threadTicks' });
  async function read() {
    const { metrics } = await devtools.send('Performance.getMetrics');
    const values = Object.fromEntries(metrics.map(({ name, value }) => [name, value]));
    return { seconds: values.TaskDuration!, layouts: values.LayoutCount! };
  }
  async function rest() {
    let before;
    let now = await read();
    do {
      before = now;
      await page.waitForTimeout(1000);
      now = await read();
    } while (now.seconds - before.seconds > 0.05);
    return now;
  }
  const before = await rest();
  await act();
  const after = await rest();
  return { seconds: after.seconds - before.seconds, layouts: after.layouts - before.layouts };
}

/** Scrolls what lies in the middle of the window, and lets each step be drawn. */
export async function wheel(page: Page, steps = 60, pixels = 400): Promise<void> {
  const { width, height } = page.viewportSize()!;
  await page.mouse.move(width / 2, height / 2);
  for (let step = 0; step < steps; step++) {
    await page.mouse.wheel(0, pixels);
    await draw(page);
  }
}

/**
 * Presses `target`, and gives the milliseconds until the frame that first shows `text`, by the page's own clock.
 * Without a text: until any other screen stands in the place of the target's.
 */
export async function timeToShow(target: Locator, text?: string | RegExp): Promise<number> {
  const watch = await target.evaluateHandle((pressed, awaited) => {
    const isShown = () => {
      const shown = document.body.innerText.trim();
      if (!awaited) return !pressed.checkVisibility() && shown !== '';
      return typeof awaited === 'string' ? shown.includes(awaited) : awaited.test(shown);
    };
    if (isShown()) throw new Error(`"${awaited}" is on show before the press`);
    const time = new Promise<number>((resolve) => {
      const look = (since: number) =>
        requestAnimationFrame(() => (isShown() ? resolve(performance.now() - since) : look(since)));
      addEventListener('pointerup', ({ timeStamp }) => look(timeStamp), { capture: true, once: true });
    });
    return { time };
  }, text);
  await target.click();
  return watch.evaluate(({ time }) => time);
}

/** Waits as a reader would: the client fetches the likely next screens a second after one shows. */
export async function linger(page: Page): Promise<void> {
  await page.waitForTimeout(3000);
}
