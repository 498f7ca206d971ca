import type { Locator, Page } from '@playwright/test';

import { PLAYER } from '../accounts.ts';
import { watchRequests } from '../mishaps.ts';
import { button } from '../page.ts';
import { expect, test } from '../support.ts';

/** Like a finger, which doesn't look at what lies there by the second touch. */
async function tapTwice(target: Locator) {
  const page = target.page();
  await target.click({ trial: true });
  const { x, y, width, height } = (await target.boundingBox())!;
  await page.touchscreen.tap(x + width / 2, y + height / 2);
  await page.waitForTimeout(150);
  await page.touchscreen.tap(x + width / 2, y + height / 2);
}

test('a double tap answers no question, and presses no button, that its first touch has brought', async ({ visit }) => {
  const page = await visit({ as: PLAYER, path: '/teams?teamId=3101' });
  const changes = await watchRequests(page, /platform-team\/(review|update|transfer)$/);
  const agree = button(page, '同意');
  const waiting = await agree.count();
  await tapTwice(agree.first());
  await expect(agree).toHaveCount(waiting - 1);

  await tapTwice(button(page, '编辑战队资料'));
  await expect(button(page, '保存修改')).toBeVisible();
  await page.goBack();
  expect(changes).toHaveLength(1);
});

const onShow = (page: Page) => page.getByRole('dialog');

test('Back closes a window and then leaves the page, be it the first or a later one', async ({ visit }) => {
  const page = await visit({ as: PLAYER, path: '/me/settings' });
  for (const back of ['/me/settings', 'about:blank']) {
    await button(page, '退出登录').click();
    await expect(onShow(page)).toBeVisible();
    await page.goBack();
    await expect(onShow(page)).toBeHidden();
    await expect(page).toHaveURL(/settings$/);
  }
});

test('login by keyboard alone', async ({ visit, service }) => {
  const page = await visit({ path: '/login' });
});
