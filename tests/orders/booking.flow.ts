/*
 * Pays for bookings in a browser while the test holds the service's own world, so that the page
 * can be compared with the orders and the money behind it. Replies are held or lost to stretch the
 * time between a press and its answer, and during that time the tests leave the page, change the
 * account or choose another game. A hold or a loss is therefore set up before the press that it is
 * meant to catch. Order counts are compared with one taken at the start of the test.
 */
import { COMPANION, PLAYER } from '../accounts.ts';
import { holdReply, loseReply } from '../mishaps.ts';
import { button, segment, signIn } from '../page.ts';
import { expect, openInPlace, test } from '../support.ts';

test('a chosen unit outlasts a recharge, and a venue order without an answer is found', async ({ visit, service }) => {
  const buyer = service.world.people.byMobile(PLAYER)!;
  const before = buyer.money;
  const { bindings, people, venues } = service.world;
  bindings.apply(people.byMobile(COMPANION)!, venues.find(7)).status = 'bound';
  const page = await visit({ as: PLAYER, path: '/home/settlement?gameId=101&netbar_id=7' });
  const pay = page.getByRole('button', { name: /立即支付/ });
  await page.getByRole('radio', { name: /^局/ }).click();
  // 1000 games at 30 each come to 30000, which is more than the buyer has.
  await page.getByRole('textbox', { name: '购买数量' }).fill('1000');
  await pay.click();
  await expect(page.getByText('余额不足，请先充值')).toBeVisible();
  // A plain refusal leaves no order to look for, unlike the lost answer further down.
  await expect(page.getByRole('button', { name: '查看订单' })).toBeHidden();

  await page.getByRole('button', { name: '去充值' }).click();
  // Waits until the settlement has been left, so that going back starts from the recharge page.
  await expect(pay).toBeHidden();
  service.world.wallet.earn(buyer, 30_000, '钻石充值');
  await page.goBack();
  await expect(page.getByText(`当前余额：${before + 30_000} 钻石`)).toBeVisible();
  // 30000 is 1000 times 30, so both the unit and the number have survived the way there and back.
  await expect(pay).toHaveText(/^30000 钻石/);

  const orders = await loseReply(page, '**/netbar/order/online');
  await pay.click();
  await page.getByRole('button', { name: '查看订单' }).click();
  await expect(page.getByRole('article').filter({ hasText: '29900' })).toContainText('优惠券：-100');
  // 30000 came in and 30000 less the coupon of 100 went out, which leaves 100 more than before,
  // after one request.
  expect([orders.length, buyer.money]).toEqual([1, before + 100]);
});

test('the next account sees nothing of a payment that was under way', async ({ visit, service }) => {
  const page = await visit({ as: PLAYER, path: '/home/settlement?gameId=101' });
  const payment = await holdReply(page, '**/api/games/paygoods');
  await page.getByRole('textbox', { name: '备注' }).fill('今晚十点');
  await page.getByRole('button', { name: /立即支付/ }).click();
  // The payment has to be on its way before the account changes, or there would be nothing to
  // leak.
  await expect.poll(() => payment.requests.length).toBe(1);

  await openInPlace(page, '/login');
  await signIn(page, service.world.smsCodes, COMPANION);
  await expect(page).toHaveURL('/home');
  payment.release();
  // Waits until the late reply has ended in the browser; checked sooner, the missing message would
  // prove nothing. A request that failed has no response, hence the question mark.
  await (await payment.requests[0]!.response())?.finished();
  await openInPlace(page, '/home/settlement?gameId=101');
  await expect(page.getByText(`当前余额：${service.world.people.byMobile(COMPANION)!.money} 钻石`)).toBeVisible();
  await expect(page.getByRole('textbox', { name: '备注' })).toHaveValue('');
  await expect(page.getByText('订单支付成功')).toHaveCount(0);
  expect(payment.requests).toHaveLength(1);
});

test('who leaves a running payment finds it running again, and pays once', async ({ visit, service }) => {
  const { orders, people } = service.world;
  const before = orders.all.length;
  const page = await visit({ as: PLAYER, path: '/home/order?id=10002&gameId=101' });
  const payment = await holdReply(page, '**/api/games/paygoods');
  const pay = button(page, /立即支付/);
  await button(page, '立即下单').click();
  await pay.click();
  await page.goBack();
  await expect(button(page, '立即下单')).toBeVisible();
  // Somebody else can be booked meanwhile, and is not said to be.
  await openInPlace(page, '/home/settlement?id=10013&gameId=109');
  await expect(pay).toBeEnabled();
  await page.goBack();
  await button(page, '立即下单').click();
  // The running payment is known again on a page that was opened anew, so it can't be sent twice.
  await expect(button(page, '处理中')).toBeDisabled();
  await expect(page.getByRole('textbox', { name: '购买数量' })).not.toBeEditable();
  await button(page, /服务项目/).click();
  await expect(page.getByRole('radio', { name: '英雄联盟' })).toBeDisabled();
  payment.release();
  await expect(page.getByText('订单支付成功')).toBeVisible();
  await button(page, '关闭弹框').click();
  await expect(page.getByText(`当前余额：${people.byMobile(PLAYER)!.money} 钻石`)).toBeVisible();
  expect([payment.requests.length, orders.all.length]).toEqual([1, before + 1]);
});

test('nobody orders at another price than the one on the button', async ({ visit, service }) => {
  const { companions, orders } = service.world;
  const before = orders.all.length;
  const page = await visit({ as: PLAYER, path: '/home/settlement?gameId=101' });
  const pay = button(page, /立即支付/);
  await page.getByRole('radio', { name: /^局/ }).click();
  // The page must have read the old price before it is changed, or it would start with 300 and
  // notice nothing.
  await expect(pay).toHaveText(/^30 钻石/);
  companions.all.find(({ id }) => id === 101)!.prices[0]!.amount = 300;
  await pay.click();
  await expect(page.getByText('价格已变化，请确认后重新下单')).toBeVisible();
  await expect(pay).toHaveText(/^300 钻石/);
  expect(orders.all).toHaveLength(before);
  await pay.click();
  await expect(page.getByText('订单支付成功')).toBeVisible();
  // The newest order stands first.
  expect(orders.all[0]!.total).toBe(300);
});

test('the check of the real name shows, and opens no game that was left meanwhile', async ({ visit }) => {
  const page = await visit({ as: PLAYER, path: '/home/order?id=10002&gameId=101' });
  const check = await holdReply(page, '**/renzheng_info', { times: 1 });
  await button(page, '立即下单').click();
  await expect(button(page, '立即下单')).toBeDisabled();
  await segment(page, '英雄联盟').click();
  await expect(segment(page, '英雄联盟')).toHaveAttribute('aria-selected', 'true');
  check.release();
  // Just the first check is held, and the click waits until the button is enabled again.
  await button(page, '立即下单').click();
  // Had the late check still opened its game, the address would end in 101.
  await expect(page).toHaveURL('/home/settlement?id=10002&gameId=102');
});
