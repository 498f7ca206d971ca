import { PLAYER } from '../accounts.ts';
import { holdReply, loseReply, loseRequest, neverReply, pressTwice, watchRequests } from '../mishaps.ts';
import { acceptBoxes, button } from '../page.ts';
import { expect, openInPlace, test } from '../support.ts';

const CREATE = '**/mall/orders/create';
const QUOTE = '**/mall/checkout/quote';

const purchases = [
  { from: 'the cart', query: (cartIds: string) => `cart_ids=${cartIds}`, goods: ['201 × 1', '401 × 2'] },
  { from: 'a product', query: () => 'product_id=1&sku_id=102&quantity=1', goods: ['102 × 1'] },
];
const cuts = [
  { cut: loseRequest, text: '网络请求失败' },
  { cut: loseReply, text: '网络请求失败' },
  { cut: neverReply, text: '请求超时' },
];

for (const { from, query, goods } of purchases) {
  test(`each cut and one more press make one order from ${from}, as it was on show`, async ({ visit, service }) => {
    const { mall, people } = service.world;
    const buyer = people.byMobile(PLAYER)!;
    const page = await visit({ as: PLAYER, path: '/mall/cart' });
    await expect(page.getByRole('heading', { name: '购物车' })).toBeVisible();
    await page.clock.install();
    const alerts: string[] = [];
    page.on('dialog', (box) => void box.dismiss().then(() => alerts.push(box.message())));

    for (const { cut, text } of cuts) {
      const before = mall.orders.all.length;
      mall.carts.takeOut(buyer, mall.carts.of(buyer));
      mall.carts.add(buyer, mall.shelves.line(401, 2));
      mall.carts.add(buyer, mall.shelves.line(201, 1));
      const cartIds = mall.carts.of(buyer).map(({ id }) => id);
      await openInPlace(page, `/mall/checkout?${query(cartIds.join())}`);
      await button(page, '选择或管理收货地址').click();
      await page.getByRole('radio', { name: /林建国/ }).click();

      await cut(page, CREATE, { times: 1 });
      const sent = await watchRequests(page, CREATE);
      await pressTwice(button(page, '提交订单'));
      if (cut === neverReply) {
        await expect.poll(() => mall.orders.all.length).toBe(before + 1);
        await page.clock.fastForward(15_000);
      }
      await expect
        .poll(() => alerts.pop())
        .toBe(`订单结果待确认\n\n${text}。请再次提交，继续确认同一笔订单，或先到订单中心核对。`);
      await expect(button(page, '选择或管理收货地址')).toBeDisabled();

      await button(page, '提交订单').click();
      await expect(page).toHaveURL(/\/mall\/order\//);
      const { no, address, lines } = mall.orders.all[0]!;
      await expect(page).toHaveURL(`/mall/order/${no}`);
      expect(mall.orders.all).toHaveLength(before + 1);
      expect(address.receiver_name).toBe('林建国');
      expect(lines.map(({ variant, quantity }) => `${variant.id} × ${quantity}`)).toEqual(goods);
      expect(sent.map((request) => request.postData())).toEqual([sent[0]!.postData(), sent[0]!.postData()]);
    }
  });
}

test('three records are asked for at once, a lost quote once more, and a late order leaves the screen on top alone', async ({
  visit,
  service,
}) => {
  const { mall, people } = service.world;
  mall.carts.find(people.byMobile(PLAYER)!, 3).quantity = 5;
  const page = await visit({ as: PLAYER, path: '/mall/cart' });
  await expect(button(page, '去结算')).toBeEnabled();
  const records = await holdReply(page, /mall\/cart$|mall\/addresses$|v1\/regions$/);
  const quotes = await watchRequests(page, QUOTE);
  await button(page, '去结算').click();
  await expect.poll(() => records.requests.length).toBe(3);
  records.release();

  // The line above its stock is refused by the quote.
  await expect(page.getByText(/库存不足/)).toBeVisible();
  await expect(button(page, '提交订单')).toBeDisabled();
  expect(quotes).toHaveLength(1);

  await loseRequest(page, QUOTE, { times: 1 });
  await openInPlace(page, '/mall/checkout?cart_ids=6');
  await button(page, '重试').click();
  const order = await holdReply(page, CREATE);
  await button(page, '提交订单').click();
  await expect.poll(() => order.requests.length).toBe(1);
  const told: string[] = [];
  page.on('dialog', (box) => void box.dismiss().then(() => told.push(box.message())));
  // Out of the mall, and in again.
  await openInPlace(page, '/home');
  await expect(button(page, '提交订单')).toBeHidden();
  await openInPlace(page, '/mall/1');
  await expect(button(page, '立即购买')).toBeVisible();
  order.release();
  await expect.poll(() => told).toEqual([expect.stringContaining('订单已提交')]);
  await expect(page).toHaveURL('/mall/1');
});

test('a browser that closes at any step of a purchase tells the next one what is open', async ({ visit, service }) => {
  const { orders } = service.world.mall;
  const before = orders.all.length;
  const path = '/mall/checkout?product_id=1&sku_id=102&quantity=1';
  let page = await visit({ as: PLAYER, path });
  const closeAfter = async (call: string, name: string) => {
    const { requests } = await holdReply(page, call);
    await button(page, name).click();
    await expect.poll(() => requests.length).toBe(1);
    return startAnew();
  };
  const startAnew = async () => {
    const next = await page.context().newPage();
    await page.close();
    page = next;
    return acceptBoxes(page);
  };

  const said = await closeAfter(CREATE, '提交订单');
  await page.goto(path);
  await expect(page).toHaveURL('/mall/orders');
  await page.goto(path);
  await expect(button(page, '提交订单')).toBeEnabled();
  expect(said).toEqual([expect.stringContaining('上次提交的订单尚未收到结果')]);
  expect(orders.all).toHaveLength(before + 1);

  // The page itself would confirm this one under its id, which ends with it.
  await loseReply(page, CREATE);
  await button(page, '提交订单').click();
  await expect.poll(() => said.length).toBe(2);
  const saidNext = await startAnew();
  await page.goto(path);
  await expect(page).toHaveURL('/mall/orders');
  expect(saidNext).toEqual([expect.stringContaining('上次提交的订单尚未收到结果')]);

  // Who has looked at the orders since is told nothing.
  await loseReply(page, CREATE);
  await page.goto(path);
  await button(page, '提交订单').click();
  await expect.poll(() => saidNext.length).toBe(2);
  await openInPlace(page, '/mall/orders');
  await expect(page.getByText(orders.all[0]!.no)).toBeVisible();
  const saidLast = await startAnew();
  await page.goto(path);
  await expect(button(page, '提交订单')).toBeEnabled();
  expect(saidLast).toEqual([]);

  const doubt = () => page.getByText('微信可能已经扣款');
  const order = `/mall/order/${orders.all[0]!.no}`;
  await page.goto(order);
  await closeAfter('**/pay', '微信支付');
  await page.goto(order);
  await expect(doubt()).toBeVisible();
  await button(page, '刷新订单状态').click();
  await expect(doubt()).toBeHidden();

  await closeAfter('**/local-wechat/pay', '微信支付');
  await page.goto(order);
  await expect(button(page, '申请退款')).toBeVisible();
  await expect(doubt()).toBeHidden();
});
