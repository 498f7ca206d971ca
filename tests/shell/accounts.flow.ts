import type { Page } from '@playwright/test';

import { COMPANION, PLAYER } from '../accounts.ts';
import { holdReply, loseRequest, pressTwice, refuse } from '../mishaps.ts';
import { signIn, tab } from '../page.ts';
import { expect, openInPlace, test } from '../support.ts';

const SETTINGS = /setindex/;

/** Also the covered ones. */
const setsOfTabs = (page: Page) => page.locator('[role="tab"][href="/me"]');
const earlierTabs = (page: Page) => page.locator('[data-earlier]');

async function reachLogin(page: Page) {
  await tab(page, '首页').evaluate((element) => element.setAttribute('data-earlier', ''));
  await openInPlace(page, '/login');
}

/** A second tab of the same browser, which shows the same account. */
async function openTab(page: Page) {
  const other = await page.context().newPage();
  await other.goto('/home');
  await tab(other, '首页').evaluate((element) => element.setAttribute('data-earlier', ''));
  return other;
}

test('a failed login keeps its error and nothing of the earlier account', async ({ visit, service }) => {
  const page = await visit({ as: PLAYER, path: '/home' });
  const other = await openTab(page);
  await reachLogin(page);
  await refuse(page, SETTINGS, '服务繁忙');
  await signIn(page, service.world.smsCodes, COMPANION);
  await expect(page.getByText('账号状态同步失败，请重新登录')).toBeVisible();
  await expect(page.getByPlaceholder('请输入手机号')).toHaveValue(COMPANION);
  // The code may be used up.
  await expect(page.getByRole('button', { name: '获取验证码' })).toBeEnabled();
  await expect(earlierTabs(other)).toHaveCount(0);

  await page.getByRole('button', { name: '跳过' }).click();
  await expect(tab(page, '首页')).toBeVisible();
  await expect(earlierTabs(page)).toHaveCount(0);
  await expect(setsOfTabs(page)).toHaveCount(1);
});

test('a login that ends after the user went back is connected', async ({ visit, service }) => {
  const { people, live, smsCodes } = service.world;
  const page = await visit({ as: PLAYER, path: '/home' });
  await reachLogin(page);
  const settings = await holdReply(page, SETTINGS);
  await signIn(page, smsCodes, COMPANION);
  await expect.poll(() => settings.requests.length).toBe(1);
  await page.goBack();
  await expect(tab(page, '首页')).toBeVisible();
  await expect(earlierTabs(page)).toHaveCount(0);

  settings.release();
  await expect.poll(() => live.isConnected(people.byMobile(COMPANION)!.id)).toBe(true);
  await expect(tab(page, '首页')).toBeVisible();
  await expect(setsOfTabs(page)).toHaveCount(1);
});

test('a tab that opens while another signs in keeps no other from hearing of it', async ({ visit, service }) => {
  const { people, live, smsCodes } = service.world;
  const page = await visit({ as: PLAYER, path: '/home' });
  const other = await openTab(page);
  await reachLogin(page);
  const settings = await holdReply(page, SETTINGS);
  await signIn(page, smsCodes, COMPANION);
  await expect.poll(() => settings.requests.length).toBe(1);
  const late = await page.context().newPage();
  await late.goto('/home');
  await expect(tab(late, '首页')).toBeVisible();

  settings.release();
  await expect(tab(page, '首页')).toBeVisible();
  await page.close();
  for (const each of [other, late]) {
    await each.getByRole('tab', { name: '我的' }).click();
    await expect(each.getByText(people.byMobile(COMPANION)!.nickname).first()).toBeVisible();
  }
  expect(live.isConnected(people.byMobile(PLAYER)!.id)).toBe(false);
});

test('whoever the service no longer knows is led to the login and back', async ({ visit, service }) => {
  const session = JSON.stringify({ loginToken: 'of an earlier run', userId: 1 });
  const page = await visit({ path: '/mall/cart', keep: { talvo_session: session } });
  await page.getByRole('button', { name: '去登录' }).click();
  await signIn(page, service.world.smsCodes, PLAYER);
  await expect(page).toHaveURL(/\/mall\/cart$/);
  await expect(page.getByRole('button', { name: '去登录' })).toBeHidden();
});

test('pushed frames raise the badge and tell of an order', async ({ visit, service }) => {
  const { people, live } = service.world;
  const { id } = people.byMobile(PLAYER)!;
  const page = await visit({ as: PLAYER, path: '/policy-detail?id=27&type=pages' });
  // Left to the frames alone: the service has not counted what the test makes up.
  await loseRequest(page, '**/api/**');
  const connected = page.waitForEvent('websocket').then((socket) => socket.waitForEvent('framereceived'));
  await page.goto('/home');
  await connected;

  for (const message_id of [1, 2]) {
    const message = { message_id, message_type: 'text', content: '在吗', from_uid: id + 1, to_uid: id };
    live.tell([id], 'chat.message.created', message);
  }
  await expect(tab(page, '消息').getByText('2', { exact: true })).toBeVisible();

  live.tell([id], 'system.notification.created', { notification_id: 1, legacy_type: 'order' });
  await expect(page.getByText('你有一个新的订单')).toBeVisible();
  await pressTwice(page.getByRole('button', { name: '去查看' }));
  await expect(page).toHaveURL(/\/home\/my-order\?type=2$/);
  await page.goBack();
  await expect(page).toHaveURL(/\/home$/);
});
