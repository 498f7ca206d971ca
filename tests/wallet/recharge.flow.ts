import { PLAYER } from '../accounts.ts';
import { changeReply, holdReply, loseRequest, neverReply, pressTwice, watchRequests } from '../mishaps.ts';
import { button, scrollTo } from '../page.ts';
import { WECHAT_SCRIPT, answerPayment } from '../paying.ts';
import { expect, openInPlace, test } from '../support.ts';

const BALANCE = '**/api/User/index';
const ORDER = '**/api/payment/wxpay_chong';
const TIERS = '**/api/gift/chongzhilist';

test('a player says no once and yes once, and finds the diamonds in balance and log', async ({ visit, service }) => {
  const { money, entries } = service.world.people.byMobile(PLAYER)!;
  const page = await visit({ as: PLAYER, path: '/events/list' });
  const openingBalance = await holdReply(page, BALANCE, { times: 1 });
  const orders = await watchRequests(page, ORDER);
  await page.goto('/home/recharge');
  const tier = page.getByRole('radio', { name: '¥ 30' });
  await tier.click();
  const pay = page.getByRole('button', { name: '支付 ¥30' });

  const [question] = await Promise.all([answerPayment(page, 'no'), pressTwice(pay)]);
  expect(question).toMatch(/本地模拟支付，不会扣款\s+充值 300 钻石\s+¥30.00/);
  await expect(pay).toBeEnabled();
  await expect(page.getByRole('alert')).toHaveCount(0);
  expect(orders.map((order) => order.postDataJSON())).toEqual([{ id: '2' }]);

  await expect(tier).toContainText('首充双倍');
  await loseRequest(page, TIERS);
  await Promise.all([answerPayment(page, 'yes'), page.getByText('充值成功').waitFor(), pay.click()]);
  await expect(page.getByTestId('diamond-balance')).toHaveText(String(money + 600));
  await expect(tier).not.toContainText('首充双倍');
  await expect(page.getByRole('radio', { name: '¥ 68' })).toContainText('首充双倍');
  openingBalance.release();
  await expect(page.getByText('充值成功')).toBeHidden();
  await expect(page.getByTestId('diamond-balance')).toHaveText(String(money + 600));

  const pages = await watchRequests(page, '**/api/user/money_log');
  await page.getByRole('button', { name: '钻石明细' }).click();
  await expect(page.getByText('+300', { exact: true })).toHaveCount(2);
  await scrollTo(page.getByText(`+${entries.at(-1)!.amount}`, { exact: true }), 2000);
  await expect.poll(() => pages.map((asked) => asked.postDataJSON().page)).toEqual([1, 2, 3]);
});

test('a first recharge that was made on another device is promised no longer', async ({ visit, service }) => {
  const player = service.world.people.byMobile(PLAYER)!;
  const { money } = player;
  const page = await visit({ as: PLAYER, path: '/home/recharge' });
  const other = await visit({ as: PLAYER, path: '/home/recharge' });
  const tier = (price: number) => page.getByRole('radio', { name: `¥ ${price}` });
  async function payElsewhere(price: number) {
    await other.getByRole('radio', { name: `¥ ${price}` }).click();
    await Promise.all([answerPayment(other, 'yes'), button(other, `支付 ¥${price}`).click()]);
    await expect(other.getByText('充值成功')).toBeVisible();
    await expect(other.getByText('充值成功')).toBeHidden();
  }
  await tier(30).click();
  await expect(tier(30)).toContainText('首充双倍');
  await payElsewhere(30);
  await button(page, '支付 ¥30').click();
  await expect(page.getByRole('alert')).toHaveText('该档位的首充奖励已更新，请核对后再支付');
  await expect(tier(30)).not.toContainText('首充双倍');
  await Promise.all([answerPayment(page, 'yes'), button(page, '支付 ¥30').click()]);
  await expect(page.getByTestId('diamond-balance')).toHaveText(String(money + 900));

  await button(page, '钻石明细').click();
  await expect(page.getByText('使用明细')).toBeVisible();
  await payElsewhere(68);
  await button(page, '返回').click();
  await expect(tier(68)).not.toContainText('首充双倍');
  await expect(page.getByTestId('diamond-balance')).toHaveText(String(player.money));
});

test('one payment runs at a time, and WeChat opens over no other page', async ({ visit, service }) => {
  const player = service.world.people.byMobile(PLAYER)!;
  const { money } = player;
  const page = await visit({ as: PLAYER, path: '/home/recharge' });
  const boxes: string[] = [];
  page.on('dialog', async (box) => {
    boxes.push(new URL(page.url()).pathname);
    await box.accept();
  });
  const pay = button(page, '支付 ¥6');
  const leave = button(page, '返回');
  const order = await holdReply(page, ORDER, { times: 1 });
  await pay.click();
  await leave.click();
  await openInPlace(page, '/home/recharge');
  await expect(button(page, '正在打开支付')).toBeDisabled();
  order.release();
  await expect(page.getByText('充值成功')).toBeVisible();
  await expect(page.getByTestId('diamond-balance')).toHaveText(String(money + 60));
  expect([boxes, order.requests.length]).toEqual([['/home/recharge'], 1]);

  await page.unroute(ORDER);
  const later = await holdReply(page, ORDER, { times: 1 });
  await pay.click();
  await button(page, '钻石明细').click();
  await expect(page.getByText('使用明细')).toBeVisible();
  later.release();
  await (await later.requests[0]!.response())?.finished();
  await leave.click();
  await expect(pay).toBeEnabled();
  expect([boxes.length, player.money]).toEqual([1, money + 60]);
});

test('whoever comes back from WeChat without its answer learns from the balance that it was paid', async ({
  visit,
}) => {
  const page = await visit({ as: PLAYER, path: '/events/list' });
  await page.route(`**${WECHAT_SCRIPT}`, async (route) => {
    const script = await (await route.fetch()).text();
    await route.fulfill({
      contentType: 'text/javascript',
      body: script.replace('return { errCode: 0 }', 'return new Promise(() => {})'),
    });
  });
  const firstBalance = await holdReply(page, BALANCE, { times: 1 });
  await page.goto('/home/recharge');
  await expect(button(page, '支付 ¥6')).toBeVisible();
  await button(page, '返回').click();
  await expect(page.getByText('充值档位')).toBeHidden();
  const balance = await holdReply(page, BALANCE, { times: 1 });
  const order = await holdReply(page, ORDER);
  await openInPlace(page, '/home/recharge');
  const paid = page.waitForResponse('**/local-wechat/pay');
  const answered = answerPayment(page, 'yes');
  await button(page, '支付 ¥6').click();
  // A quick press comes before the balance, and the screen that was left hears of its own last.
  await balance.release();
  await expect(page.getByTestId('diamond-balance')).toBeVisible();
  await firstBalance.release();
  await order.release();
  await Promise.all([answered, paid]);
  await page.evaluate(() => {
    for (const visibilityState of ['hidden', 'visible']) {
      Object.defineProperty(document, 'visibilityState', { configurable: true, value: visibilityState });
      document.dispatchEvent(new Event('visibilitychange'));
    }
  });
  await expect(page.getByText('充值成功')).toBeVisible();
  await expect(button(page, '支付 ¥6')).toBeEnabled();
});

test('a payment that the app did not live to hear of is told at the next start', async ({ visit, service }) => {
  const player = service.world.people.byMobile(PLAYER)!;
  const { money } = player;
  const page = await visit({ as: PLAYER, path: '/home/recharge' });
  await neverReply(page, '**/local-wechat/pay');
  await Promise.all([answerPayment(page, 'yes'), button(page, '支付 ¥6').click()]);
  await expect.poll(() => player.money).toBe(money + 60);
  await page.reload();
  await expect(page.getByRole('alert')).toHaveText('上次操作没有等到结果，可能已经到账，请核对余额后再试');
  await expect(page.getByTestId('diamond-balance')).toHaveText(String(money + 60));
});

test('the chosen tier keeps its price when the tiers move, and what is not paid is no success', async ({ visit }) => {
  const page = await visit({ as: PLAYER, path: '/home/recharge' });
  await expect(page.getByRole('button', { name: '支付 ¥6' })).toBeVisible();
  await page.getByRole('button', { name: '返回' }).click();
  await expect(page.getByText('充值档位')).toBeHidden();

  const { promise: chosen, resolve: choose } = Promise.withResolvers<void>();
  await page.route(TIERS, async (route) => {
    const reply = await (await route.fetch()).json();
    await chosen;
    await route.fulfill({ json: { ...reply, data: reply.data.slice(1) } });
  });
  await openInPlace(page, '/home/recharge');
  await page.getByRole('radio', { name: '¥ 68' }).click();
  choose();
  await expect(page.getByRole('radio')).toHaveCount(5);
  const pay = page.getByRole('button', { name: '支付 ¥68' });

  await changeReply(page, ORDER, ({ data }) => (data.prepayId = 'wx-of-another-service'));
  await pay.click();
  await expect(page.getByRole('alert')).toHaveText('本地模拟支付未能完成');

  await page.route(`**${WECHAT_SCRIPT}`, (route) => route.abort());
  await page.goto('/home/recharge');
  await page.getByRole('button', { name: '支付 ¥30' }).click();
  await expect(page.getByRole('alert')).toHaveText('当前安装包未接入微信支付，请使用安卓真机或最新安装包');
});
