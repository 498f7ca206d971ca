import { loseReply } from '../mishaps.ts';
import { expect, test } from '../support.ts';

const BUYER = '13800000001';

test('a chosen unit outlasts a recharge, and a venue order without an answer is found', async ({ visit, service }) => {
  const buyer = service.world.people.byMobile(BUYER)!;
  const before = buyer.money;
  const page = await visit({ as: BUYER, path: '/home/settlement?gameId=101&netbar_id=7' });
  const pay = page.getByRole('button', { name: /立即支付/ });
  await page.getByRole('radio', { name: /^局/ }).click();
  await page.getByRole('textbox', { name: '购买数量' }).fill('1000');
  await pay.click();
  await expect(page.getByText('余额不足，请先充值')).toBeVisible();
  await expect(page.getByRole('button', { name: '查看订单' })).toBeHidden();

  await page.getByRole('button', { name: '去充值' }).click();
  await expect(pay).toBeHidden();
  service.world.wallet.earn(buyer, 30_000, '钻石充值');
  await page.goBack();
  await expect(page.getByText(`当前余额：${before + 30_000} 钻石`)).toBeVisible();
  await expect(pay).toHaveText(/^30000 钻石/);

  const orders = await loseReply(page, '**/netbar/order/online');
  await pay.click();
  await page.getByRole('button', { name: '查看订单' }).click();
  await expect(page.getByRole('article').filter({ hasText: '30000' })).toHaveCount(1);
  expect([orders.length, buyer.money]).toEqual([1, before]);
});
