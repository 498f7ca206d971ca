import { OWNER } from '../accounts.ts';
import { loseReply, loseRequest, pressTwice, watchRequests } from '../mishaps.ts';
import { button, hear } from '../page.ts';
import { expect, test } from '../support.ts';

test('a withdrawal over a broken line is made once; an edit makes it another', async ({ visit, service }) => {
  const { venues, venueWithdrawals } = service.world;
  const before = venueWithdrawals.balanceOf(venues.find(7)) / 100;
  const page = await visit({ as: OWNER, path: '/me/netbar' });
  for (const name of ['查看明细 ›', '提现下一页']) await button(page, name).click();
  await expect(page.getByText('2 / 2')).toBeVisible();

  const amount = page.getByLabel('提现金额');
  await amount.fill('100');
  const WITHDRAWAL = '**/owner/withdrawal';
  await loseReply(page, WITHDRAWAL, { times: 1 });
  await loseRequest(page, WITHDRAWAL, { times: 1 });
  const sent = await watchRequests(page, WITHDRAWAL);
  for (let lost = 0; lost < 2; lost++) {
    await pressTwice(button(page, '提交提现'));
    await hear(page, '网络请求失败，可能已经提交，请核对提现记录');
  }
  await pressTwice(button(page, '提交提现'));
  await hear(page, '提现申请已提交，请等待审核');
  await expect(page.getByLabel(`当前账面余额 ${(before - 100).toFixed(2)} Talvo币`)).toBeVisible();
  await expect(page.getByText('1 / 2')).toBeVisible();
  await expect(amount).toHaveValue('');
  const bodies = () => sent.map((request) => request.postDataJSON());
  expect(bodies()).toEqual(Array(3).fill(bodies()[0]));

  for (const typed of ['0', '0']) {
    await amount.fill('1');
    await amount.fill(typed);
    await button(page, '提交提现').click();
    await hear(page, '提现金额须大于0，最多两位小数');
    await expect(button(page, '提交提现')).toBeEnabled();
  }
  expect(new Set(bodies().map(({ request_key }) => request_key)).size).toBe(3);
});

test('a turned page of orders begins at its head', async ({ visit }) => {
  const page = await visit({ as: OWNER, path: '/me/netbar' });
  await button(page, '查看明细 ›').click();
  await button(page, '下一页').click();
  await expect(page.getByText('2 / 3')).toBeAttached();
  await expect(page.getByText('订单明细')).toBeInViewport();
  await expect.poll(async () => (await page.getByText('订单明细').boundingBox())!.y).toBeLessThan(100);
});

test('where refunds have emptied the last page of orders, the one before it shows', async ({ visit, service }) => {
  const page = await visit({ as: OWNER, path: '/me/netbar' });
  for (const name of ['查看明细 ›', '下一页']) await button(page, name).click();
  await expect(page.getByText('2 / 3')).toBeVisible();
  service.world.venueOrders.all.length = 40;
  await button(page, '下一页').click();
  await expect(page.getByText('共 40 单')).toBeVisible();
  await expect(page.getByText('2 / 2')).toBeVisible();
});
