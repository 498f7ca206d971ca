import { PLAYER } from '../accounts.ts';
import { changeReply, loseReply, loseRequest, pressTwice, watchRequests } from '../mishaps.ts';
import { acceptBoxes, button } from '../page.ts';
import { expect, openInPlace, test } from '../support.ts';

const UNPAID = 'M0000000045';
const PAID = 'M0000000044';
const SHIPPED = 'M0000000043';

const pageOf = (orderNo: string) => `/mall/order/${orderNo}`;
const callOf = (orderNo: string, action = '') => `**/api/v2/mall/orders/${orderNo}${action}`;

test('an order is paid once, however long the service takes to hear of it', async ({ visit }) => {
  const page = await visit({ as: PLAYER, path: 'about:blank' });
  const boxes = acceptBoxes(page);
  await changeReply(page, callOf(UNPAID), ({ data }) => Object.assign(data, { status: 10, payment_status: 0 }));
  const payments = await watchRequests(page, callOf(UNPAID, '/pay'));
  await page.goto(pageOf(UNPAID));

  await pressTwice(button(page, '微信支付'));
  await expect(page.getByText('服务端暂未确认支付结果')).toBeVisible({ timeout: 15_000 });

  // A page opened anew knows it too.
  await openInPlace(page, pageOf(PAID));
  await expect(button(page, '申请退款')).toBeVisible();
  await openInPlace(page, pageOf(UNPAID));
  await expect(button(page, '微信支付')).toBeEnabled();
  await expect(button(page, '刷新订单状态')).toBeEnabled();
  await page.unroute(callOf(UNPAID));
  await button(page, '微信支付').click();
  await expect(page.getByText('支付状态已由服务端确认')).toBeVisible();
  await expect(button(page, '微信支付')).toBeHidden();
  expect(payments).toHaveLength(1);
  expect(boxes).toHaveLength(1);
});

test('goods are received and sent back although every answer is lost', async ({ visit, service }) => {
  const page = await visit({ as: PLAYER, path: pageOf(SHIPPED) });
  acceptBoxes(page);
  await loseReply(page, callOf(SHIPPED, '/*'), { when: (request) => request.method() === 'POST' });

  await button(page, '确认收货').click();
  await expect(page.getByText('已手动确认收货，售后申请截止')).toBeVisible();

  await button(page, '退货退款').click();
  await page.getByLabel('退货原因说明').fill(`键帽有划痕 ${'SN2046'.repeat(12)}`);
  await loseRequest(page, callOf(SHIPPED, '/return'), { times: 1 });
  await button(page, '提交退货退款申请').click();
  await expect(page.getByText('网络请求失败')).toBeVisible();
  await button(page, '提交退货退款申请').click();
  await expect(page.getByText('申请整单退货退款')).toBeHidden();
  await expect(page.getByText('申请已提交，等待平台审核。')).toBeVisible();
  await expect(page.getByText('键帽有划痕')).toBeInViewport({ ratio: 1 });

  service.world.clock.advance(20);
  await button(page, '刷新订单状态').click();
  await loseRequest(page, '**/express-companies');
  await button(page, '选择退货承运公司').click();
  await expect(page.getByText('承运公司列表暂不可用')).toBeVisible();
  await page.getByRole('radio', { name: '其他承运' }).click();
  await page.getByLabel('其他退货承运公司名称').fill('同城跑腿');
  await page.getByLabel('退货运单号').fill('PT001');
  await button(page, '提交退货物流').click();
  await expect(page.getByText('同城跑腿 · PT001')).toBeVisible();
  await expect(page.getByLabel('退货运单号')).toBeHidden();
});
