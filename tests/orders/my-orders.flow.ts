/*
 * Takes orders through their life with buyer and seller on pages of their own, and compares the
 * lists with the money and states kept by the service. Orders are bought through the pages where
 * the purchase matters and put straight into the service's world where a test needs them in a
 * given state. They are told apart by their remarks. Lost requests and lost answers are kept
 * distinct, as only the latter leave something done at the service.
 */
import type { Page } from '@playwright/test';

import { COMPANION, PLAYER } from '../accounts.ts';
import { loseReply, loseRequest, pressTwice, refuse, watchRequests } from '../mishaps.ts';
import { button, segment } from '../page.ts';
import { expect, test } from '../support.ts';

const REMARK = '今晚十点，先打两局';
/** Of a sample order that is under way. */
const SERVED = '想练中单';

/**
 * The remark has to be unique in the list, since an action on a locator that matches two elements
 * fails.
 */
const theOrder = (page: Page, remark = REMARK) => page.getByRole('article').filter({ hasText: remark });

/** Three games with the star, from the page of his service; gives the sum that stood on the button, less the coupon. */
async function buy(buyer: Page) {
  await buyer.goto('/home/order?id=10002&gameId=101');
  await button(buyer, '立即下单').click();
  await buyer.getByRole('radio', { name: /^局/ }).click();
  await buyer.getByRole('textbox', { name: '购买数量' }).fill('3');
  await buyer.getByRole('textbox', { name: '备注' }).fill(REMARK);
  const pay = buyer.getByRole('button', { name: /立即支付/ });
  // Read before the press, while the button still shows the sum. Parsing stops at the first
  // character that isn't part of the number, so a label like "90 钻石  立即支付" gives 90, of which 75
  // is paid after the coupon.
  const sum = Number.parseFloat(await pay.innerText());
  await pressTwice(pay);
  await button(buyer, '查看订单').click();
  await expect(theOrder(buyer)).toContainText('等待接单');
  await expect(theOrder(buyer)).toContainText('优惠券：-15');
  return sum - 15;
}

/**
 * Presses the confirmation twice, which must count as one. The result has to disappear before this
 * returns, so that the next call can't mistake it for its own.
 */
async function confirm(page: Page, action: string, result: string | RegExp, remark = REMARK) {
  await button(theOrder(page, remark), action).click();
  await pressTwice(button(page, '确定'));
  await expect(page.getByText(result)).toBeVisible();
  await button(page, '知道了').click();
  await expect(page.getByText(result)).toBeHidden();
}

test('an order is bought, accepted, completed and reviewed', async ({ visit, service }) => {
  const person = service.world.people.byMobile(PLAYER)!;
  const before = person.money;
  const seller = await visit({ as: COMPANION, path: '/home/categories' });
  // The seller has to be connected before the order is placed, or the notice that leads her to it
  // could be missed.
  await expect.poll(() => service.world.live.isConnected(service.world.people.byMobile(COMPANION)!.id)).toBe(true);
  const buyer = await visit({ as: PLAYER, path: 'about:blank' });
  const sum = await buy(buyer);
  expect(person.money).toBe(before - sum);

  await button(seller, '去查看').click();
  await expect(seller.getByText('我的服务单')).toBeVisible();
  const accepts = await watchRequests(seller, '**/api/games/status');
  await confirm(seller, '确认接单', '接单成功');
  expect(accepts).toHaveLength(1);
  // An accepted order leaves the list of those that wait.
  await expect(theOrder(seller)).toHaveCount(0);
  await segment(seller, '进行中').click();
  await confirm(seller, '完成服务', '服务完成，订单已结算');
  // The page changes to this tab by itself.
  await expect(segment(seller, '已完成')).toHaveAttribute('aria-selected', 'true');
  await expect(theOrder(seller)).toContainText('收入：Talvo币72');

  await segment(buyer, '已完成').click();
  await button(theOrder(buyer), '去点评').click();
  await button(buyer, '确定发布').click();
  // Stars and a text are expected; the empty review is turned back here.
  await expect(buyer.getByText('请输入点评')).toBeVisible();
  await buyer.getByRole('radio', { name: '3星' }).click();
  await buyer.getByPlaceholder('录入你的点评').fill(' 讲得很细 ');
  // The answer is lost, but the order tells that it has been reviewed.
  const reviews = await loseReply(buyer, '**/dianping');
  await pressTwice(button(buyer, '确定发布'));
  await pressTwice(button(buyer, '知道了'));
  await expect(button(theOrder(buyer), '再来一单')).toBeVisible();
  await expect(button(theOrder(buyer), '去点评')).toHaveCount(0);
  // The array must match in length too, so this also proves that the doubled press sent one
  // review. The spaces around the text are gone.
  expect(reviews.map((review) => review.postDataJSON())).toMatchObject([{ body: '讲得很细', dafen: 3 }]);
});

test('a review that was left under way is in the list once it has ended', async ({ visit }) => {
  const page = await visit({ as: PLAYER, path: '/home/my-order' });
  await segment(page, '已完成').click();
  await button(page, '去点评').click();
  await page.getByPlaceholder('录入你的点评').fill('讲得很细');
  const { promise: onItsWay, resolve: arrive } = Promise.withResolvers<void>();
  // The request is held on its way to the service, so the review doesn't exist there yet when the
  // list is read again. That is why the button is still there after going back.
  await page.route('**/dianping', (route) => onItsWay.then(() => route.continue()));
  await button(page, '确定发布').click();
  await page.goBack();
  await expect(button(page, '去点评')).toBeVisible();
  arrive();
  // Nothing is reloaded by the test; the list has to follow the end of the review by itself.
  await expect(button(page, '去点评')).toHaveCount(0);
});

test('a cancelled order is paid back, and so is one that its seller gives up', async ({ visit, service }) => {
  const person = service.world.people.byMobile(PLAYER)!;
  const before = person.money;
  const buyer = await visit({ as: PLAYER, path: 'about:blank' });
  await buy(buyer);
  await confirm(buyer, '申请取消订单', '处理完毕');
  await expect(theOrder(buyer)).toContainText('等待确认退款');

  service.world.clock.advance(20);
  await segment(buyer, '已退款').click();
  await expect(theOrder(buyer)).toBeVisible();
  // The whole sum is back, so what is added below comes from the other order alone.
  expect(person.money).toBe(before);

  const seller = await visit({ as: COMPANION, path: '/home/my-order?type=2' });
  await segment(seller, '进行中').click();
  await refuse(seller, '**/tuipass', '服务繁忙', { times: 1 });
  // The refused refund changes no money, and the same order can be tried again.
  await confirm(seller, '主动退款', '服务繁忙', SERVED);
  expect(person.money).toBe(before);
  await confirm(seller, '主动退款', '处理完毕', SERVED);
  expect(person.money).toBe(before + 45);
});

test('whoever refunds an order and gets no answer hears what became of it', async ({ visit, service }) => {
  const { companions, orders, people } = service.world;
  const companion = companions.all.find(({ id }) => id === 101)!;
  const served = {
    companion,
    buyer: people.byMobile(PLAYER)!,
    price: companion.prices[0]!,
    count: 1,
    status: 1,
  } as const;
  // The orders are kept as the service holds them, so their states can be read directly at the
  // end.
  const [completed, refunded, unread] = ['第一单', '第二单', '第三单'].map((remark) =>
    orders.add({ ...served, remark }),
  );
  const page = await visit({ as: COMPANION, path: '/home/my-order?type=2' });
  await segment(page, '进行中').click();

  await loseRequest(page, '**/tuipass', { times: 1 });
  // The order must be in the list before it is completed behind the page, or there would be no
  // card to press.
  await theOrder(page, '第一单').waitFor();
  orders.complete(completed!);
  // The pattern covers the whole message: this request did nothing, so there must be no hint that
  // it may have taken effect.
  await confirm(page, '主动退款', /^网络请求失败$/, '第一单');

  // This loss stays in force for both of the refunds that follow.
  await loseReply(page, '**/tuipass');
  await confirm(page, '主动退款', '处理完毕', '第二单');
  await loseRequest(page, '**/my_order', { times: 1 });
  // Here the read that would settle the matter is lost as well, so the message can only name the
  // order and leave it open.
  await confirm(page, '主动退款', `订单${unread!.id}可能已经处理`, '第三单');
  // The first was completed, not refunded; the other two were refunded although no answer came
  // back.
  expect([completed, refunded, unread].map((order) => order!.status)).toEqual([2, 3, 3]);
});

test('the list that a second notice opens takes the place of the first', async ({ visit, service }) => {
  const { companions, live, orders, people } = service.world;
  const companion = companions.all.find(({ id }) => id === 101)!;
  const seller = await visit({ as: COMPANION, path: '/home/categories' });
  await expect.poll(() => live.isConnected(companion.person.id)).toBe(true);
  for (const remark of ['第一单', '第二单']) {
    orders.place({ companion, buyer: people.byMobile(PLAYER)!, price: companion.prices[0]!, count: 1, remark });
    await button(seller, '去查看').click();
    await expect(seller.getByText(remark)).toBeVisible();
  }
  // One step back has to be enough. Had the second list been laid upon the first, this would lead
  // to the first.
  await seller.goBack();
  await expect(seller).toHaveURL('/home/categories');
});
