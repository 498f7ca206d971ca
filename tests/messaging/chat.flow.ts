import type { Page } from '@playwright/test';

import { OWNER, PLAYER } from '../accounts.ts';
import { plugInMicrophone } from '../microphone.ts';
import { loseRequest, pressTwice, refuse, watchRequests } from '../mishaps.ts';
import { button, chooseFiles, scrollTo } from '../page.ts';
import { expect, test } from '../support.ts';
import { chatWith, field, longChat, placesAtRest, placesOf, rowsOf, say, strangers } from './chat.ts';

async function sendPicture(page: Page) {
  await chooseFiles(button(page, '选择相册图片'), 'assets/images/login-hero.png');
}

async function record(page: Page) {
  await button(page, '切换语音输入').click();
  await button(page, /点击录语音/).click();
  await expect(button(page, /录音中 ([2-9]|\d\d)s/)).toBeVisible();
}

test('two people exchange every kind of message, live and after a reload', async ({ visit, service }) => {
  const { me, peer } = strangers(service.world);
  const mine = await visit({ as: me.mobile, path: chatWith(peer) });
  const theirs = await visit({ as: peer.mobile, path: chatWith(me) });
  for (const page of [mine, theirs]) await expect(page.getByText('还没有聊天记录')).toBeVisible();
  await expect.poll(() => [me, peer].every(({ id }) => service.world.live.isConnected(id))).toBe(true);

  await say(mine, '今晚开黑吗');
  await expect(theirs.getByText('今晚开黑吗')).toBeVisible();
  await button(theirs, '打开表情').click();
  await button(theirs, '表情1').click();
  await expect(rowsOf(mine)).toHaveCount(2);

  await sendPicture(mine);
  await button(theirs, '查看大图').click();
  await button(theirs, '关闭大图').last().click();

  await plugInMicrophone(mine);
  await record(mine);
  await button(mine, /录音中/).click();
  await expect(mine.getByText('录好了，确认后发送')).toBeVisible();
  await button(mine, '发送').first().click();
  await expect(button(theirs, /语音 \d+s/)).toBeVisible();

  const payments = await watchRequests(mine, '**/giftfouser');
  await button(mine, '赠送礼物').click();
  await button(mine, '赠送').click();
  await pressTwice(button(mine, /确定送出/));
  await expect(theirs.getByText('收到礼物')).toBeVisible();
  await expect(mine.getByText('已送出')).toBeVisible();
  expect(payments).toHaveLength(1);

  for (const page of [mine, theirs]) {
    await expect(rowsOf(page)).toHaveCount(5);
    const fetched: string[] = [];
    page.on('request', (request) => request.resourceType() === 'media' && fetched.push(request.url()));
    await page.reload();
    await expect(rowsOf(page)).toHaveCount(5);
    await expect(button(page, '播放礼物动效')).toContainText('1个');
    const picture = button(page, '查看大图').locator('img');
    await expect(picture).not.toHaveJSProperty('naturalWidth', 0);
    // One that takes minutes to be drawn must hold up nothing else.
    await expect(picture).toHaveJSProperty('decoding', 'async');

    expect(fetched.filter((url) => !url.includes('/assets/'))).toEqual([]);
    await button(page, /语音 \d+s/).click();
    await expect.poll(() => fetched.length).toBeGreaterThan(0);
    await expect(button(page, /语音 \d+s/)).toHaveAttribute('aria-busy', 'false');
  }
});

test('a failed text is marked and kept, and the limit holds until the answer', async ({ visit, service }) => {
  const { me, peer } = strangers(service.world);
  for (const content of '一二三四') service.world.chats.send(me, peer, { content });
  const page = await visit({ as: PLAYER, path: chatWith(peer) });
  await expect(page.getByRole('heading', { name: peer.nickname })).toBeVisible();

  await loseRequest(page, '**/chat/messages', { times: 1 });
  await say(page, '第五句');
  await expect(page.getByRole('alert')).toHaveText('网络请求失败');
  await expect(field(page)).toHaveValue('第五句');
  await field(page).press('Enter');
  const limit = page.getByText('收到回复前你只能发送5条消息，对方回复后，即可与TA畅聊~');
  await expect(limit).toBeVisible();
  await expect(page.getByLabel('发送失败')).toHaveCount(1);

  await say(page, '第六句');
  await expect(field(page)).toHaveValue('第六句');
  service.world.chats.send(peer, me, { content: '来了' });
  await expect(limit).toBeHidden();
  await button(page, '发送').click();
  await expect(rowsOf(page)).toHaveCount(8);
});

test('older pages and new messages leave a reader in place', async ({ visit, service }) => {
  const { world } = service;
  const { me, peer } = longChat(world, 45);
  const page = await visit({ as: PLAYER, path: chatWith(peer) });
  await expect(page.getByText('第45条')).toBeInViewport();
  // The tab key stops at one of all the faces before the text field.
  await expect(page.getByLabel('查看对方主页').and(page.locator('[tabindex="0"]'))).toHaveCount(1);

  const older = Promise.withResolvers<void>();
  await page.route('**/chat/history', (route) => older.promise.then(() => route.continue()));
  await scrollTo(page.getByRole('progressbar'), -500);
  const before = await placesAtRest(page);

  for (const content of ['新一', '新二']) world.chats.send(peer, me, { content });
  world.chats.send(world.people.named('云川'), me, { content: '别处' });
  await expect(button(page, '你有1条新消息')).toBeVisible();
  older.resolve();
  await expect(page.getByRole('progressbar')).toBeHidden();
  await expect.poll(() => placesOf(page)).toMatchObject(before);

  await scrollTo(page.getByText('无历史消息'), -500);
  await button(page, '您有2条新消息').click();
  await expect(page.getByText('新二')).toBeInViewport();
  await button(page, '你有1条新消息').click();
  await expect(page).toHaveURL(/\/messages$/);
});

test('a slow finger gets away from the end of a lively chat', async ({ visit, service }) => {
  const { me, peer } = longChat(service.world, 20);
  const page = await visit({ as: PLAYER, path: chatWith(peer) });
  await rowsOf(page).filter({ hasText: '第20条' }).hover();
  for (let step = 0; step < 30; step++) {
    if (step % 3 === 0) service.world.chats.send(peer, me, { content: '又一条' });
    await page.mouse.wheel(0, -9);
    await page.waitForTimeout(100);
  }
  await expect(button(page, /^您有\d+条新消息$/)).toBeVisible();
});

test('a covered chat that stood at its end comes back to the newest message, and only then reads it', async ({
  visit,
  service,
}) => {
  const { me, peer } = longChat(service.world, 20);
  const page = await visit({ as: PLAYER, path: chatWith(peer) });
  let heard = '';
  page.on('websocket', (socket) => socket.on('framereceived', ({ payload }) => (heard += String(payload))));
  await page.reload();
  await expect.poll(() => heard).toContain('session.connected');
  await rowsOf(page).filter({ hasText: '第20条' }).getByLabel('查看对方主页').click();
  await expect(page).toHaveURL(`/home/user-profile?id=${peer.id}`);

  const readMarks = await watchRequests(page, '**/chat/read');
  for (let number = 21; number <= 40; number++) service.world.chats.send(peer, me, { content: `第${number}条` });
  await expect.poll(() => heard).toContain('第40条');
  await page.goBack();
  await expect(page.getByText('第40条')).toBeInViewport();
  await expect.poll(() => readMarks.length).toBeGreaterThan(0);
  expect(readMarks.length).toBeLessThan(20);
});

test('the microphone is never on without its sign', async ({ visit, service }) => {
  const page = await visit({ as: PLAYER, path: chatWith(strangers(service.world).peer) });
  const isOn = await plugInMicrophone(page);

  await record(page);
  expect(await isOn()).toBe(true);
  await button(page, '打开表情').click();
  await expect(page.getByText('录好了，确认后发送')).toBeVisible();
  await expect.poll(isOn).toBe(false);

  await record(page);
  await expect(page.getByText('录好了，确认后发送')).toBeHidden();
  await button(page, '返回').click();
  await expect.poll(isOn).toBe(false);
});

test('a report needs a reason, and keeps it when it fails', async ({ visit, service }) => {
  const page = await visit({ as: PLAYER, path: chatWith(strangers(service.world).peer) });
  await button(page, '举报该用户').click();
  await button(page, '提交').click();
  await expect(page.getByText('请输入举报理由').last()).toBeVisible();

  await refuse(page, '**/addReport', '举报太频繁', { times: 1 });
  await page.getByPlaceholder('请输入举报理由').fill('广告');
  await button(page, '提交').click();
  await expect(page.getByText('举报太频繁').last()).toBeVisible();
  await button(page, '提交').click();
  await expect(page.getByText('举报已提交，我们会尽快处理').last()).toBeVisible();
  await expect(page.getByPlaceholder('请输入举报理由')).toBeHidden();
});

test('customer service takes texts and pictures, and answers', async ({ visit }) => {
  const page = await visit({ as: OWNER, path: '/messages/chat?toid=1&service=1' });
  await say(page, '充值没有到账');
  await expect(page.getByText('您好，消息已收到')).toBeVisible();
  const stored = page.waitForResponse('**/service/messages');
  await sendPicture(page);
  await stored;
  await expect(button(page, /切换语音输入|打开表情|赠送礼物|举报该用户|条新消息/)).toHaveCount(0);
  await expect(page.getByText(/^[在离]线$/)).toHaveCount(0);
});

test('Back closes the emoji panel before the chat', async ({ visit, service }) => {
  const page = await visit({ as: PLAYER, path: chatWith(strangers(service.world).peer) });
  await field(page).fill('写到一半');
  await button(page, '打开表情').click();
  await expect(button(page, '表情1')).toBeVisible();
  await page.goBack();
  await expect(button(page, '表情1')).toBeHidden();
  await expect(field(page)).toHaveValue('写到一半');
});

test('a chat whose record is lost goes by its name in the list, by none from a link, and asks again', async ({
  visit,
  service,
}) => {
  const { peer } = strangers(service.world);
  const page = await visit({ as: PLAYER, path: '/messages' });
  await loseRequest(page, '**/chat/peer');
  await button(page, /^云川/).click();
  await expect(page.getByRole('alert')).toBeVisible();
  await expect(page.getByRole('heading', { name: '云川' })).toBeVisible();

  await page.goto(`${chatWith(peer)}&toname=官方客服`);
  await expect(page.getByRole('alert')).toBeVisible();
  await expect(page.getByRole('heading', { name: '聊天' })).toBeVisible();
  await expect(page.getByText('官方客服')).toHaveCount(0);
  await page.unroute('**/chat/peer');
  await expect(page.getByRole('heading', { name: peer.nickname })).toBeVisible();
});
