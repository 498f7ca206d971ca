import type { Page } from '@playwright/test';

import { OWNER, PLAYER } from '../accounts.ts';
import { changeReply, holdReply, loseRequest, pressTwice, refuse, watchRequests } from '../mishaps.ts';
import { button, hear, leaveUnder, scrollTo, signIn } from '../page.ts';
import { expect, openInPlace, test } from '../support.ts';
import { FIRST_GAME, STAR_PROFILE, cards, choose } from './companions.ts';

const VERIFICATION = '**/renzheng_info';

const storedMoney = (page: Page) => page.evaluate(() => JSON.parse(localStorage.talvo_session).money);

async function sendGift(page: Page) {
  await button(page, '送礼物').click();
  await button(page, '赠送').click();
  await button(page, '确定送出').click();
}

test('from the games to the settlement, by way of a voice, a chat, a gift and the queue', async ({
  visit,
  service,
}) => {
  const page = await visit({ as: OWNER, path: '/home/categories' });
  await button(page, '王者荣耀游戏详情').click();
  await choose(page, '综合排序', '下单排行');
  await choose(page, '全部特色', '教学');
  const voices = page.getByRole('button', { name: /^播放语音/ });
  // The cards of the former choice may still give way to the new ones, which ends a clip.
  await expect(async () => {
    await voices.first().click();
    await expect(voices.first()).toHaveAttribute('aria-busy', 'true', { timeout: 3000 });
  }).toPass();

  await pressTwice(button(page, '查看云川的主页'));
  await pressTwice(button(page, '私聊'));
  await expect(page).toHaveURL(/\/messages\/chat\?toid=10002/);
  await page.goBack();
  await sendGift(page);
  await expect(page).toHaveURL(/\/messages\/chat/);
  await expect(page.getByText('1个玫瑰').first()).toBeVisible();
  expect(await storedMoney(page)).toBe(service.world.people.byMobile(OWNER)!.money);
  await page.goBack();

  await button(page, '陪玩进度').click();
  await expect(page.getByText(/^3局 · 下单时间/)).toBeVisible();
  await button(page, '关闭陪玩进度').last().click();
  await refuse(page, '**/peiwan_progress', '服务繁忙');
  await expect(page.getByText(/^3局/)).toBeHidden();
  await button(page, '陪玩进度').click();
  await expect(page.getByText('服务繁忙')).toBeVisible();
  await button(page, '关闭陪玩进度').last().click();

  const checks = await watchRequests(page, VERIFICATION);
  await pressTwice(button(page, '立即下单'));
  await expect(page).toHaveURL('/home/settlement?id=10002&gameId=101');
  expect(checks).toHaveLength(1);
  await page.goBack();
  await expect(button(page, '陪玩进度')).toBeVisible();
  await button(page, '返回').click();
  await expect(button(page, '下单排行')).toBeVisible();
});

for (const { what, call, order } of [
  { what: 'the settlement', call: VERIFICATION, order: (page: Page) => button(page, '立即下单').click() },
  { what: 'the chat with a gift', call: '**/chat/messages', order: sendGift },
]) {
  test(`${what} comes only to whoever still waits for it`, async ({ visit }) => {
    const page = await visit({ as: PLAYER, path: STAR_PROFILE });
    const answer = await holdReply(page, call, { times: 1 });
    await order(page);
    await expect.poll(() => answer.requests.length).toBe(1);
    await button(page, '陪玩进度').click();
    await expect(page.getByText(/^3局 · 下单时间/)).toBeVisible();
    await answer.release();
    await button(page, '关闭陪玩进度').last().click();
    await expect(button(page, '立即下单')).toBeEnabled();
    await expect(page).toHaveURL(STAR_PROFILE);
  });
}

test('a guest comes back to the same service, and is asked for a real name', async ({ visit, service }) => {
  const page = await visit({ path: `${STAR_PROFILE}&netbar_id=2` });
  await button(page, '去登录').click();
  await signIn(page, service.world.smsCodes, '13712345678');
  await expect(page).toHaveURL(`${STAR_PROFILE}&netbar_id=2`);
  await expect(button(page, '选择语音陪伴服务')).toBeDisabled();
  await button(page, '选择英雄联盟服务').click();
  await expect(page).toHaveURL('/home/order?id=10002&gameId=102&netbar_id=2');
  await page.goBack();

  await button(page, '立即下单').click();
  await expect(page.getByText('请先完成实名认证后再下单')).toBeVisible();
  await button(page, 'OK').click();
  await expect(page).toHaveURL('/me/verification');
});

test('a follow that fails says so and changes nothing; the next one counts, and takes no services away', async ({
  visit,
}) => {
  const page = await visit({ as: PLAYER, path: 'about:blank' });
  await changeReply(page, '**/GetUser', ({ data }) => (data.userinfo.is_follow = String(data.userinfo.is_follow)));
  const follows = await watchRequests(page, '**/followUser');
  await refuse(page, '**/followUser', '操作太频繁', { times: 1 });
  await page.goto(STAR_PROFILE);
  await button(page, '已关注').click();
  await expect(page.getByText('操作太频繁')).toBeVisible();
  await button(page, '知道了').click();
  await loseRequest(page, '**/user_goods');
  await pressTwice(button(page, '已关注'));
  await expect(button(page, '关注')).toBeVisible();
  await expect(page.getByText('粉丝').locator('..')).toHaveText('6粉丝');
  await expect(button(page, '选择英雄联盟服务')).toBeVisible();
  expect(follows).toHaveLength(1);
});

test('late answers open no screen, but a paid gift gets its message', async ({ visit }) => {
  const page = await visit({ as: PLAYER, path: FIRST_GAME });
  const check = await holdReply(page, VERIFICATION);
  const payment = await holdReply(page, '**/giftfouser');
  await button(page, '查看云川的主页').click();
  await button(page, '立即下单').click();
  await sendGift(page);
  await expect.poll(() => payment.requests.length).toBe(1);
  await leaveUnder(page, '送礼物');
  await expect(cards(page).first()).toBeVisible();

  const message = page.waitForResponse('**/chat/messages');
  check.release();
  payment.release();
  await (await message).finished();
  await choose(page, '不限性别', '女神');
  await expect(page).toHaveURL(/\/home\/detail/);
  expect(await storedMoney(page)).toBe(8887);
});

test('a paid gift whose message was refused says so, also after the profile was left', async ({ visit }) => {
  const page = await visit({ as: PLAYER, path: FIRST_GAME });
  const payment = await holdReply(page, '**/giftfouser');
  await refuse(page, '**/chat/messages', '消息发送太频繁');
  await button(page, '查看云川的主页').click();
  await sendGift(page);
  await expect.poll(() => payment.requests.length).toBe(1);
  await leaveUnder(page, '送礼物');
  await expect(cards(page).first()).toBeVisible();
  payment.release();
  await hear(page, '礼物已送出，但消息没有发出：消息发送太频繁');
});

test('going back while the chat is still being drawn keeps the profile in the history', async ({ visit }) => {
  const page = await visit({ as: PLAYER, path: STAR_PROFILE });
  await button(page, '私聊').waitFor();
  const wentBack = page.evaluate(() => {
    const pushState = history.pushState.bind(history);
    history.pushState = (...entry) => {
      history.pushState = pushState;
      pushState(...entry);
      history.back();
    };
    return new Promise<void>((resolve) => addEventListener('popstate', () => resolve()));
  });
  await button(page, '私聊').click();
  await wentBack;
  await button(page, '私聊').click();
  await expect(page.getByPlaceholder('输入新消息')).toBeVisible();
  await page.goBack();
  await expect(page).toHaveURL(STAR_PROFILE);
  await expect(button(page, '陪玩进度')).toBeVisible();
});

test('the balance after a gift is not stored for the next account', async ({ visit, service }) => {
  const page = await visit({ as: PLAYER, path: STAR_PROFILE });
  const payment = await holdReply(page, '**/giftfouser');
  await sendGift(page);
  await expect.poll(() => payment.requests.length).toBe(1);

  await openInPlace(page, '/login');
  await signIn(page, service.world.smsCodes, OWNER);
  await expect(page).toHaveURL('/home');
  const message = page.waitForResponse('**/chat/messages');
  payment.release();
  await (await message).finished();
  expect(await page.evaluate(() => localStorage.talvo_session)).toContain('蓝鲸电竞馆');
  expect(await storedMoney(page)).toBeUndefined();
  await expect(page).toHaveURL('/home');
});

test('all received gifts can be seen', async ({ visit, service }) => {
  const page = await visit({ as: PLAYER, path: `/home/user-profile?id=${service.world.people.named('星野').id}` });
  await page.getByRole('tab', { name: '礼物' }).click();
  await button(page, '查看全部').click();
  await expect(page.getByText('IP属地：长沙')).toBeVisible();
  await scrollTo(page.getByText('帝皇巨钻'), 600);
});
