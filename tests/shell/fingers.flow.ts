import type { Locator } from '@playwright/test';

import { OWNER, PLAYER } from '../accounts.ts';
import { loseRequest, watchRequests } from '../mishaps.ts';
import { button, draw, scrollTo, shown, tab } from '../page.ts';
import { expect, openInPlace, pull, test } from '../support.ts';

/** Like a finger, which doesn't look at what lies there by the second touch. */
async function tapTwice(target: Locator) {
  const page = target.page();
  await target.click({ trial: true });
  const { x, y, width, height } = (await target.boundingBox())!;
  await page.touchscreen.tap(x + width / 2, y + height / 2);
  await page.waitForTimeout(150);
  await page.touchscreen.tap(x + width / 2, y + height / 2);
}

test('a double tap answers no question, and opens no page, that its first touch has brought', async ({ visit }) => {
  const page = await visit({ as: PLAYER, path: '/me/blacklist' });
  // High enough for the answer to lie where a row has its button.
  await page.setViewportSize({ width: 390, height: 928 });
  const removals = await watchRequests(page, '**/blacklist/remove');
  await tapTwice(button(page, /^解除/).nth(5));
  await button(page, '取消').click();
  expect(removals).toEqual([]);

  await page.goto('/mall/orders');
  await tapTwice(button(page, '购物车'));
  await expect(button(page, '去结算')).toBeVisible();
  await expect(page).toHaveURL('/mall/cart');
});

test('the wheel turns the page that a press has brought', async ({ visit }) => {
  const page = await visit({ as: PLAYER, path: '/me' });
  await page.setViewportSize({ width: 390, height: 500 });
  await button(page, /粉丝/).click();
  const first = button(page, /^鹿鸣/);
  await expect(first).toBeVisible();
  for (let turn = 0; turn < 5; turn++) await page.mouse.wheel(0, 100);
  await expect(first).not.toBeInViewport();
});

test('Back closes what is open and then leaves the page, be it the first or a later one', async ({ visit }) => {
  const page = await visit({ as: PLAYER, path: '/teams?teamId=3101' });
  await button(page, '编辑战队资料').click();
  await page.getByLabel('战队名称').fill('没想好');
  await page.goBack();
  await expect(button(page, '编辑战队资料')).toBeVisible();

  await page.goto('/me/settings');
  const closeByBack = async (opener: string | RegExp, path: string) => {
    await button(page, opener).first().click();
    await expect(page.getByRole('dialog')).toBeVisible();
    await page.goBack();
    await expect(page.getByRole('dialog')).toBeHidden();
    await expect(page).toHaveURL(path);
  };
  await closeByBack('退出登录', '/me/settings');
  await button(page, '黑名单').click();
  await closeByBack(/^解除.+的黑名单$/, '/me/blacklist');
  // Of two at once the second is lost: it may neither take the page away nor leave its address behind.
  await button(page, /^解除.+的黑名单$/)
    .first()
    .click();
  await expect(page.getByRole('dialog')).toBeVisible();
  await page.evaluate(() => {
    history.back();
    history.back();
  });
  await expect(page.getByRole('dialog')).toBeHidden();
  await expect(page).toHaveURL('/me/blacklist');
  await expect(button(page, /^解除.+的黑名单$/).first()).toBeVisible();
  await page.goBack();
  await expect(page).toHaveURL('/me/settings');
  await page.goBack();
  await expect(page).toHaveURL(/teams/);
});

test('a phone’s keyboard stays when the browser brings the field into view for which it came', async ({ visit }) => {
  const page = await visit({ as: PLAYER, path: '/voice/create' });
  const notice = page.getByLabel('房间公告');
  await notice.click();
  await page.setViewportSize({ width: 390, height: 430 });
  await notice.scrollIntoViewIfNeeded();
  await draw(page, 5);
  // Not `fill`, which brings back a lost focus.
  await page.keyboard.type('ok');
  await expect(notice).toHaveValue('ok');
  await pull(page);
  await expect(notice).not.toBeFocused();
});

test('the answers of a dialog stay in sight where its text is long', async ({ visit }) => {
  const page = await visit({ path: '/me/blacklist' });
  await page.setViewportSize({ width: 390, height: 240 });
  await expect(button(page, '去登录')).toBeInViewport({ ratio: 1 });
});

test('a login by keyboard: Enter opens what it asks to agree to, and the space key presses a tick and a tab', async ({
  visit,
  service,
}) => {
  const page = await visit({ path: '/login' });
  await page.getByRole('link', { name: '《用户协议》' }).press('Enter');
  await expect(page.locator('iframe')).toBeVisible();
  await page.goBack();
  await page.getByPlaceholder('请输入手机号').fill(PLAYER);
  await button(page, '获取验证码').press('Enter');
  await expect.poll(() => service.world.smsCodes.get(PLAYER)).toBeTruthy();
  // The keyboard is at the code by itself.
  await page.keyboard.type(service.world.smsCodes.get(PLAYER)!);
  await page.getByRole('checkbox').press(' ');
  await button(page, '登 录').press(' ');
  await tab(page, '我的').press(' ');
  await expect(page).toHaveURL('/me');
});

test('the Tab key goes on from where a page was left', async ({ visit }) => {
  const page = await visit({ as: PLAYER, path: '/square' });
  const post = button(page, '查看动态详情').nth(3);
  async function visitPost() {
    await post.press('Enter');
    await button(page, '返回').press('Enter');
    await expect(post).toBeVisible();
  }
  await visitPost();
  await page.keyboard.press('Tab');
  await expect(post).toBeFocused();

  await visitPost();
  await post.evaluate((place) => place.setAttribute('disabled', ''));
  await page.keyboard.press('Tab');
  await expect(page.locator(':focus')).toBeVisible();
});

test('the Tab key and screen readers meet the rows of a long list in the order in which they are seen', async ({
  visit,
}) => {
  const page = await visit({ as: PLAYER, path: '/messages/chat?toid=10002' });
  const rows = page.locator('[data-index]').filter({ visible: true });
  async function expectOrder() {
    const tops = await rows.evaluateAll((all) => all.map((row) => row.getBoundingClientRect().top));
    expect(tops.length).toBeGreaterThan(5);
    expect(tops).toEqual(tops.toSorted((one, other) => one - other));
  }
  await expect(expectOrder).toPass();
  await openInPlace(page, '/square');
  await scrollTo(page.locator('[data-index="15"]'), 400);
  await expectOrder();
});

for (const [as, path, text] of [
  [PLAYER, '/events/my/game-record?music_id=1', '战绩截图'],
  [PLAYER, '/events/my/team-edit?teamId=1', '周末不加班'],
  [PLAYER, '/events/team-create?tournamentId=304', '高校电竞新生杯'],
  [OWNER, '/me/netbar', '蓝鲸电竞馆'],
] as const) {
  test(`a mouse finds the way on after a failure at ${path}`, async ({ visit }) => {
    const page = await visit({ as });
    await tab(page, '我的').waitFor();
    await loseRequest(page, '**/api/**');
    await openInPlace(page, path);
    await button(page, '重试').waitFor();
    await page.unroute('**/api/**');
    await button(page, '重试').click();
    await expect(shown(page, text).first()).toBeVisible();
  });
}
