import type { Page, Request } from '@playwright/test';

import { addressesByArea } from '../addresses.ts';
import { draw } from '../page.ts';
import { expect, openInPlace } from '../support.ts';

/** Starting the client costs as much as ten screens, so one start serves all areas. */
export const addressesByAccount = Map.groupBy(
  addressesByArea.flatMap(({ addresses }) => addresses),
  (address) => address.as,
);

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
      // The whole body: a page may stay empty behind the login prompt.
      await page.waitForFunction(() => document.body.innerText.trim(), null, { timeout: 20_000 });
      await draw(page, 2);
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

/** A voice room refuses every link, like the way back. */
async function leaveVoiceRoom(page: Page) {
  const menu = page.getByRole('button', { name: '打开房间操作菜单' });
  await menu.or(page.getByRole('button', { name: '返回娱乐列表' })).waitFor();
  if (!(await menu.isVisible())) return;
  // An earlier screen may have left the login prompt over it.
  await menu.dispatchEvent('click');
  await page.getByRole('button', { name: '离开房间' }).dispatchEvent('click');
  await page.waitForURL('/voice');
}

/** Starts the client in a blank page and opens one address after the other; tells of what went wrong. */
export async function openScreens(page: Page, addresses: { path: string }[]): Promise<string[]> {
  const faults: string[] = [];
  await showAtOnce(page);
  page.on('pageerror', (error) => faults.push(`${page.url()}: ${error.message}`));
  const comeToRest = watchLoading(page);
  await page.goto('/home');
  // Before its tabs stand, the client hears of no link.
  await page.getByRole('tab').first().waitFor();
  await comeToRest();
  for (const { path } of addresses) {
    await openInPlace(page, path);
    await comeToRest().catch((error) => {
      // A window that stays blank is better explained by what was thrown.
      throw new Error([path, ...faults].join('\n'), { cause: error });
    });
    if (await page.getByText('页面出错了').filter({ visible: true }).count()) faults.push(`${path}: 页面出错了`);
    if (await countMissingIcons(page)) faults.push(`${path}: an icon is drawn as "?"; write its name whole`);
    if (/^\/voice-room[/?]/.test(path)) await leaveVoiceRoom(page);
  }
  return faults;
}
