import type { Page, Request } from '@playwright/test';

import { addressesByArea, PLAYER } from '../addresses.ts';
import { expect, openInPlace, test } from '../support.ts';

/** React leaves the window empty for 300 ms before it shows a screen that had to be loaded; nobody looks here. */
const showAtOnce = (page: Page) =>
  page.addInitScript(() => {
    const later = window.setTimeout as (run: TimerHandler, ms?: number, ...rest: unknown[]) => number;
    Object.assign(window, {
      setTimeout: (run: TimerHandler, ms = 0, ...rest: unknown[]) => later(run, ms <= 300 ? 0 : ms, ...rest),
    });
  });

/** Gives a function that waits until the screen has drawn its scripts and its data, and asks for no more. */
function watchLoading(page: Page) {
  const open = new Set<Request>();
  let asked = 0;
  page.on('request', (request) => {
    if (!['script', 'fetch'].includes(request.resourceType())) return;
    open.add(request);
    asked++;
  });
  page.on('requestfinished', (request) => open.delete(request));
  page.on('requestfailed', (request) => open.delete(request));

  return async () => {
    for (let before = -1; before !== asked;) {
      before = asked;
      await expect.poll(() => open.size, { intervals: [20] }).toBe(0);
      await page.waitForFunction(() => document.getElementById('root')!.innerText);
      await page.evaluate(() => new Promise((drawn) => requestAnimationFrame(() => requestAnimationFrame(drawn))));
    }
  };
}

/** The build keeps the icons whose names stand whole in the sources; any other is drawn as "?". */
const countMissingIcons = (page: Page) =>
  page
    .getByText('?', { exact: true })
    .evaluateAll(
      (marks) => marks.filter((mark) => /ionicons|material-community/.test(getComputedStyle(mark).fontFamily)).length,
    );

for (const { area, addresses } of addressesByArea) {
  test(`every screen opens at its address: ${area}`, { tag: `@${area}` }, async ({ visit }) => {
    test.slow();
    const faults: string[] = [];
    for (const [as, own] of Map.groupBy(addresses, (address) => address.as)) {
      const page = await visit({ as });
      await showAtOnce(page);
      await page.goto('/home');
      page.on('pageerror', (error) => faults.push(`${page.url()}: ${error.message}`));
      const comeToRest = watchLoading(page);
      for (const { path } of own) {
        await openInPlace(page, path);
        await comeToRest();
        await expect(page.getByText('页面出错了'), path).toBeHidden();
        if (await countMissingIcons(page)) faults.push(`${path}: an icon is drawn as "?"; write its name whole`);
      }
    }
    expect(faults).toEqual([]);
  });
}

test('one screen may have several addresses', async ({ visit }) => {
  const page = await visit({ as: PLAYER, path: '/(tabs)/home' });
  await expect(page.getByRole('tab', { name: '首页' })).toHaveAttribute('aria-selected', 'true');
});
