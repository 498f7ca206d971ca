import type { Page } from '@playwright/test';

import { PLAYER } from '../accounts.ts';
import { holdReply, loseReply, loseRequest, pressTwice, refuse, watchRequests } from '../mishaps.ts';
import { button, chooseFiles, scrollTo } from '../page.ts';
import { expect, test } from '../support.ts';

const LOAD = '**/api/four/GetUser';
const SAVE = '**/api/four/userset';
const BUY = '**/api/gift/goumaipass';
const BALANCE = '**/api/gift/shopclass';
const USE = '**/api/gift/use_gift';
const SUBMIT = '**/api/feedback/submit';
const HISTORY = '**/api/feedback/mine';

const card = (page: Page, title: string) => page.getByRole('button', { name: title });

test('the profile is saved only once it has loaded, once, and with all that the page hides', async ({
  visit,
  service,
}) => {
  const player = service.world.people.byMobile(PLAYER)!;
  const { cover, tags } = player;
  const page = await visit({ as: PLAYER, path: '/me' });
  await refuse(page, LOAD, '服务繁忙', { times: 1 });
  await button(page, '编辑资料').click();
  await button(page, '知道了').click();
  await page.getByLabel('昵称').fill('会清空资料');
  await expect(button(page, '保存')).toBeDisabled();

  await button(page, '重新加载').click();
  await expect(page.getByLabel('昵称')).toHaveValue('小满不打野');
  await page.getByLabel('昵称').fill(' 小满打野了 ');
  await button(page, '生日 2001-05-21').click();
  await button(page, '2001 年 5 月 3 日').click();
  const uploaded = page.waitForResponse('**/api/user/up_img');
  await chooseFiles(button(page, '更换头像'));
  await uploaded;

  await loseRequest(page, SAVE, { times: 1 });
  await button(page, '保存').click();
  await expect(page.getByText('网络请求失败')).toBeVisible();
  await button(page, '知道了').click();
  // What arrived is saved, whatever becomes of the answer.
  await loseReply(page, SAVE, { times: 1 });
  const saves = await watchRequests(page, SAVE);
  await pressTwice(button(page, '保存'));
  await pressTwice(button(page, '确定'));
  await expect(button(page, '编辑资料')).toBeVisible();
  expect(saves).toHaveLength(1);
  expect(player).toMatchObject({ nickname: '小满打野了', birthday: '2001-05-03', cover, tags });
  expect(player.avatar).toMatch(/^\/uploads\//);
  // Group chats take their author's name from there.
  expect(await page.evaluate(() => localStorage.getItem('talvo_session'))).toContain('小满打野了');
});

test('an outfit is paid once, whatever becomes of the answer, and then shows in the bag', async ({
  visit,
  service,
}) => {
  const player = service.world.people.byMobile(PLAYER)!;
  const { money } = player;
  const page = await visit({ as: PLAYER, path: '/me/outfit' });
  await page.getByRole('tab', { name: '头像框' }).click();
  await card(page, '开黑时刻').click();
  const lost = await loseReply(page, BUY, { times: 2 });
  await button(page, '确认购买').click();
  await expect(card(page, '30天后到期')).toBeVisible();

  // With the connection still down the balance is unknown too: the next press asks for it, and pays nothing.
  await button(page, '返回商城').click();
  await card(page, '春日樱语').click();
  await loseRequest(page, BALANCE, { when: () => lost.length === 2 });
  await button(page, '确认购买').click();
  await expect(page.getByText('网络请求失败，可能已经生效，请核对后再试')).toBeVisible();
  await page.unroute(BALANCE);
  await button(page, '确认购买').click();
  await expect(card(page, '90天后到期')).toBeVisible();
  expect(player.money).toBe(money - 100 - 268);

  await button(page, '返回商城').click();
  await card(page, '开黑时刻').click();
  const bag = await holdReply(page, '**/api/gift/my_bag', {
    when: (request) => request.postDataJSON().tabsIndex === 2,
  });
  await pressTwice(button(page, '确认购买'));
  await expect(page.getByText('正在加载')).toBeVisible();
  await expect(card(page, '星河入梦')).toBeHidden();
  bag.release();
  await card(page, '60天后到期').click();
  expect(player.money).toBe(money - 200 - 268);

  await loseReply(page, USE, { times: 1 });
  const uses = await watchRequests(page, USE);
  await pressTwice(button(page, '确认使用'));
  await expect(card(page, '使用中')).toContainText('开黑时刻');
  expect(uses).toHaveLength(1);

  // Spent elsewhere meanwhile.
  await button(page, '返回商城').click();
  await card(page, '星河入梦').click();
  player.money = 10;
  await button(page, '确认购买').click();
  await expect(page.getByText('余额不足')).toBeVisible();
  await button(page, '去充值').click();
  await expect(page).toHaveURL(/\/home\/recharge/);
  player.money = 60;
  await page.goBack();
  await card(page, '星河入梦').click();
  await expect(button(page, '确认购买')).toBeEnabled();
});

test('feedback outlives a failed submit, is sent once, and heads the history', async ({ visit, service }) => {
  const page = await visit({ as: PLAYER, path: '/me/feedback' });
  await button(page, '提交反馈').click();
  await expect(page.getByText('请填写建议或反馈内容')).toBeVisible();
  const text = page.getByLabel('建议与反馈内容');
  // The same has been sent before.
  const [earlier] = service.world.feedback;
  earlier!.attachments.length = 0;
  await text.fill(earlier!.content);
  await loseRequest(page, SUBMIT, { times: 1 });
  await button(page, '提交反馈').click();
  await expect(page.getByText('网络请求失败')).toBeVisible();

  await chooseFiles(button(page, '选择附件'));
  await expect(button(page, '删除附件 favicon.png')).toBeEnabled();
  await text.fill(' 希望有夜间模式 ');
  await loseReply(page, SUBMIT, { times: 1 });
  await refuse(page, HISTORY, '服务繁忙', { when: (request) => request.postDataJSON().page === 2, times: 1 });
  const submits = await watchRequests(page, SUBMIT);
  await pressTwice(button(page, '提交反馈'));
  await expect(page.getByText('待处理').first()).toBeVisible();
  expect(submits.map((request) => request.postDataJSON())).toEqual([
    { content: '希望有夜间模式', attachments: [{ url: expect.stringContaining('/uploads/'), type: 'image' }] },
  ]);

  await button(page, '播放视频附件').click();
  await expect(page.locator('video')).toBeVisible();
  await button(page, '关闭视频预览').last().click();
  await expect(page.locator('video')).toHaveCount(0);

  await scrollTo(page.getByText('服务繁忙').first(), 2000);
  await scrollTo(page.getByText('待处理').first(), -2000);
  await scrollTo(page.getByText('没有更多反馈记录').first(), 2000);
});
