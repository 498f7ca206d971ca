import type { Request } from '@playwright/test';

import { COMPANION, PLAYER } from '../accounts.ts';
import { changeReply, refuse, watchRequests } from '../mishaps.ts';
import { button, pressEscape, scrollTo } from '../page.ts';
import { expect, pull, test } from '../support.ts';

test('a player hands out her invitation and pages through the friends who came', async ({ visit, service }) => {
  const page = await visit({ as: PLAYER, path: '/me/invite-rewards' });
  await page.context().grantPermissions(['clipboard-read', 'clipboard-write']);
  await expect(page.getByText('邀请好友注册奖励钻石20个(仅消费)')).toBeVisible();
  await expect(page.getByText('奖励好友每次充值的5%Talvo币(可提现)')).toBeVisible();

  await button(page, '分享推广链接').click();
  await expect(page.getByText('推广链接分享失败')).toBeVisible();
  await button(page, '查看推广二维码').click();
  await button(page, '复制链接').click();
  await expect(page.getByText('推广链接已复制')).toBeVisible();
  const { id } = service.world.people.byMobile(PLAYER)!;
  expect(await page.evaluate(() => navigator.clipboard.readText())).toBe(
    `http://127.0.0.1:${service.port}/?daren_id=${id}`,
  );
  const [download] = await Promise.all([page.waitForEvent('download'), button(page, '保存到相册').click()]);
  expect(await download.failure()).toBeNull();
  expect(download.suggestedFilename()).toMatch(/^invite-reward-qr-\d{13}\.png$/);
  await expect(page.getByText('图片已在浏览器中下载或打开')).toBeVisible();
  await pressEscape(page);
  await expect(button(page, '复制链接')).toBeHidden();

  await refuse(page, '**/api/Share/myFx', '活动维护中', { times: 1 });
  await pull(page);
  await expect(page.getByText('活动维护中')).toBeVisible();
  await expect(page.getByText('邀请好友记录')).toBeHidden();

  const isPage2 = (request: Request) => request.postDataJSON().page === 2;
  await refuse(page, '**/api/Share/myFans', '稍后再试', { when: isPage2, times: 1 });
  const asked = await watchRequests(page, '**/api/Share/myFans');
  await button(page, '重新加载').click();
  await scrollTo(page.getByText('稍后再试'), 1500);
  await button(page, '重新加载下一页').click();
  await scrollTo(page.getByText('暂无更多数据'), 1500);
  expect(asked.map((request) => request.postDataJSON().page)).toEqual([1, 2, 2, 3]);
  await expect(page.getByText(/^奖励：钻石20个\s注册时间：\d{4}/).last()).toBeVisible();
});

test('a companion looks at his income, its withdrawals and its log', async ({ visit }) => {
  const page = await visit({ as: COMPANION, path: 'about:blank' });
  await refuse(page, '**/api/gift/money', '稍后再试', { times: 1 });
  await page.goto('/me/withdraw');
  await expect(page.getByText('稍后再试')).toBeVisible();
  await expect(page.getByText('0', { exact: true })).toHaveCount(0);
  await button(page, '重新加载').click();
  await expect(page.getByText('兑换比例 10:1元，平台手续费 5%')).toBeVisible();
  await expect(page.getByText('请在微信网页端打开后进行微信零钱提现')).toBeVisible();
  await expect(page.getByRole('textbox')).toBeHidden();

  await changeReply(page, '**/api/games/userIndex', ({ data }) => (data.info.gift_money = '123456.78'));
  await pull(page);
  const cutOff = () => page.getByText('123456.78').evaluate((line) => line.scrollWidth - line.clientWidth);
  expect(await cutOff()).toBe(0);
  await page.setViewportSize({ width: 320, height: 844 });
  await expect.poll(cutOff).toBe(0);

  await changeReply(page, '**/api/gift/wx_package_info', (reply) =>
    Object.assign(reply, { code: 1, data: { mchId: 'm', appId: 'a', package: 'p' } }),
  );
  await button(page, '微信确认收款').first().click();
  await expect(page.getByText('请在微信网页端确认收款')).toBeVisible();

  await button(page, '查看收益明细').click();
  await expect(page.getByRole('heading', { name: '收益明细' })).toBeVisible();
  await expect(page.getByText(/私聊礼物 · 玫瑰 × 3/).first()).toBeVisible();
  await expect(page.getByText('-12Talvo币')).toBeVisible();
  await scrollTo(page.getByText('没有更多了'), 1500);

  await refuse(page, '**/api/user/gifmoney_log', '登录已过期');
  await page.reload();
  await expect(page.getByText('登录后查看')).toBeVisible();
  await expect(page.getByText('登录已过期')).toBeVisible();
});
