import { CLOSED_OWNER } from '../../service/netbar-owner/sample/enrollments.ts';
import { OWNER } from '../accounts.ts';
import { holdReply, loseReply, loseRequest, pressTwice, watchRequests } from '../mishaps.ts';
import { button, hear } from '../page.ts';
import { expect, test } from '../support.ts';

test('the pool is saved and submitted as it stands, and its records are turned', async ({ visit }) => {
  const page = await visit({ as: OWNER, path: '/me/netbar' });
  await button(page, '抽奖管理').click();
  const editRejected = button(page, '编辑').last();
  await editRejected.evaluate((link) => link.scrollIntoView());
  await editRejected.click();
  await expect(page.getByLabel('奖品名称1')).toBeInViewport();
  await page.goBack();
  await button(page, '编辑奖池').click();
  await pressTwice(button(page, '保存草稿'));
  await hear(page, '草稿已保存，版本6。尚未生效，请提交平台审核。');
  await expect(button(page, '提交审核')).toHaveCount(2);
  await expect(button(page, '提交审核').first()).toBeInViewport();
  await button(page, '提交审核').first().click();
  await button(page, '确认提交审核').click();
  await expect(page.getByText('审核中', { exact: true })).toHaveCount(2);

  await page.getByRole('tab', { name: '抽奖记录' }).click();
  await button(page, '下一页').click();
  await expect(page.getByText('2 / 3')).toBeVisible();
  await loseRequest(page, '**/owner/records?*', { times: 1 });
  for (const name of ['下一页', '重试']) await button(page, name).click();
  await expect(page.getByText('1 / 3')).toBeVisible();
});

test('whatever breaks, a pause, a restock and a redemption happen once', async ({ visit, service }) => {
  const { lottery, venues } = service.world;
  const pool = lottery.poolOf(venues.find(7));
  const page = await visit({ as: OWNER, path: '/me/netbar' });
  await button(page, '抽奖管理').click();

  await loseReply(page, '**/owner/lottery-pause', { times: 1 });
  await button(page, '暂停抽奖').click();
  await hear(page, '抽奖状态已更新');
  await expect(button(page, '恢复抽奖')).toBeEnabled();

  // Below the last prize it opens beyond the window's edge.
  await page.getByLabel('补充机械键盘的数量').fill('1');
  await button(page, '补库存').last().click();
  await expect(button(page, '确认补库存')).toBeInViewport({ ratio: 1 });
  await button(page, '取消').click();

  await page.getByLabel('补充网费 1 小时的数量').fill('12');
  await button(page, '补库存').first().click();
  const retry = button(page, '重试原补库存请求');
  const RESTOCK = '**/owner/restock';
  await loseReply(page, RESTOCK, { times: 1 });
  await loseRequest(page, RESTOCK, { times: 1 });
  const restocks = await watchRequests(page, RESTOCK);
  for (const target of [button(page, '确认补库存'), retry]) {
    const broken = page.waitForEvent('requestfailed', (request) => restocks.includes(request));
    await pressTwice(target);
    await broken;
    await expect(retry).toBeEnabled();
  }
  await expect(page.getByText('上次补库存结果待确认', { exact: true })).toBeVisible();
  // A success that comes after the owner has left settles nothing.
  const late = await holdReply(page, RESTOCK, { times: 1 });
  await retry.click();
  await button(page, '返回网吧管理').click();
  const answered = page.waitForResponse(RESTOCK);
  late.release();
  await (await answered).finished();
  await button(page, '抽奖管理').click();
  await expect(retry).toBeEnabled();
  await page.reload();
  await button(page, '抽奖管理').click();
  await retry.click();
  await hear(page, '补库存已确认，奖品701当前库存512');
  const bodies = restocks.map((request) => request.postDataJSON());
  expect(bodies).toEqual(Array(3).fill(bodies[0]));
  expect(pool.prizes[0]!.stock).toBe(512);

  for (const name of ['返回网吧管理', '核销奖品']) await button(page, name).click();
  await page.getByLabel('兑奖码').fill(lottery.draws[0]!.redemptionCode);
  await button(page, '查验').click();
  const REDEEM = '**/owner/redeem';
  await loseRequest(page, REDEEM, { times: 1 });
  await button(page, '确认核销').click();
  await hear(page, '网络请求失败');
  await loseReply(page, REDEEM, { times: 1 });
  const redemptions = await watchRequests(page, REDEEM);
  await pressTwice(button(page, '确认核销'));
  await hear(page, '该奖品已核销，请核对是否已交付');
  await expect(button(page, '确认核销')).toBeHidden();
  expect(redemptions).toHaveLength(1);
});

test('a stopped venue keeps its records, and nothing to configure', async ({ visit }) => {
  const page = await visit({ as: CLOSED_OWNER, path: '/me/netbar' });
  await button(page, '抽奖管理').click();
  await expect(page.getByText('门店已暂停营业，配置和补库存已锁定')).toBeVisible();
  await expect(page.getByRole('button', { name: /编辑奖池|补库存/ })).toHaveCount(0);
  await page.getByRole('tab', { name: '中奖记录' }).click();
  await expect(page.getByText('暂无中奖记录')).toBeVisible();
});

test('a restock and a draft that went through say so, also where the pool then fails to load', async ({
  visit,
  service,
}) => {
  const pool = service.world.lottery.poolOf(service.world.venues.find(7));
  const page = await visit({ as: OWNER, path: '/me/netbar' });
  await button(page, '抽奖管理').click();
  await page.getByLabel('补充网费 1 小时的数量').fill('12');
  await button(page, '补库存').first().click();
  const POOL = '**/owner/prizes';
  await loseRequest(page, POOL, { times: 1 });
  await button(page, '确认补库存').click();
  await hear(page, '补库存已确认，奖品701当前库存512');
  await expect(page.getByText('512', { exact: true })).toBeVisible();
  await expect(page.getByRole('alert').filter({ hasText: '网络请求失败' })).toBeVisible();
  expect(pool.prizes[0]!.stock).toBe(512);

  await button(page, '重试读取奖池配置').click();
  await button(page, '编辑奖池').click();
  await loseRequest(page, POOL, { times: 1 });
  await button(page, '保存草稿').click();
  await hear(page, '草稿已保存，版本6。尚未生效，请提交平台审核。');
  // The round button's reading fails as well, and offers another.
  await loseRequest(page, POOL, { times: 1 });
  await button(page, '刷新奖品配置').click();
  await button(page, '重试读取奖池配置').click();
  await expect(page.getByText('版本 6', { exact: true })).toBeVisible();
});
