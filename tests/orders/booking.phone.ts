/*
 * Pays on a phone that is cut off at the payment call, then starts again from what the first start
 * kept.
 */
import { PLAYER } from '../accounts.ts';
import { expect, test } from '../phone/phone.ts';

const path = '/home/settlement?id=10002&gameId=101';
const PAY = '90 钻石  立即支付';
const DOUBT = '上次操作没有等到结果，订单可能已经提交，请到“我的订单”核对';

test('a payment that the system cut short is told as open until the buyer has looked', async ({ start, service }) => {
  const { orders } = service.world;
  const before = orders.all.length;
  const phone = start({ as: PLAYER, path });
  phone.killAfter('/paygoods');
  await phone.press(PAY);
  // The order has reached the service, so the doubt shown after the restart concerns a real one.
  await expect.poll(() => orders.all.length).toBe(before + 1);

  const later = start({ kept: phone.kept, path });
  await expect.poll(later.shown).toContain(DOUBT);
  // Who presses at once is asked first.
  await later.press(PAY, '取消');
  expect(orders.all).toHaveLength(before + 1);
  await later.press('查看订单');
  await expect.poll(later.shown).toContain('等待接单');
  later.back();
  await expect.poll(later.shown).toContain(PAY);
  // A missing text proves something only after the screen has settled.
  await later.comeToRest();
  expect(later.shown()).not.toContain(DOUBT);
  await later.press(PAY);
  await expect.poll(later.shown).toContain('订单支付成功');
  // One order from the cut-off payment and one bought knowingly after it.
  expect(orders.all).toHaveLength(before + 2);
});
