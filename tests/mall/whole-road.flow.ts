import { COMPANION } from '../accounts.ts';
import { button, chooseFiles, pressEscape } from '../page.ts';
import { answerPayment } from '../paying.ts';
import { expect, test } from '../support.ts';

test('one order goes the whole way, from the search to its refund', async ({ visit, service }) => {
  // He has no cart, no address and no order yet.
  const page = await visit({ as: COMPANION, path: '/mall' });
  const shown = (text: string) => page.getByText(text).filter({ visible: true }).first();
  const pressAndAgree = (name: string) =>
    Promise.all([page.waitForEvent('dialog').then((box) => box.accept()), button(page, name).click()]);
  const lookAgainAfter = async (seconds: number) => {
    service.world.clock.advance(seconds);
    // A receipt that lies in the device's future allows no return.
    await page.clock.setSystemTime((service.world.clock.now() + 1) * 1000);
    await button(page, '刷新订单状态').click();
  };

  await test.step('search, product, variant, cart', async () => {
    await page.getByLabel('搜索商城商品').fill('星云 7.1');
    await page.keyboard.press('Enter');
    await expect(button(page, /^破晓 68/)).toBeHidden();
    await button(page, /^星云 7.1 电竞耳机，/).click();
    await button(page, '选择规格，请选择').click();
    await page.getByRole('radio', { name: /^无线版/ }).click();
    await button(page, '确认').click();
    await pressAndAgree('加入购物车');
    await button(page, '去结算').click();
  });

  await test.step('new address, quote, order', async () => {
    await expect(button(page, '提交订单')).toBeDisabled();
    await button(page, '选择或管理收货地址').click();
    await button(page, '新增收货地址').click();
    await page.getByLabel('收货人姓名').fill('云川');
    await page.getByLabel('收货手机号').fill('138-0000 00029');
    await button(page, '选择收货地区').click();
    for (const region of ['浙江省', '杭州市', '西湖区']) await button(page, `选择${region}`).click();
    await page.getByLabel('详细地址').fill('龙井路 1 号');
    await button(page, '保存地址').click();
    await expect(page.getByRole('radio', { name: /云川 13800000002/ })).toBeChecked();
    await pressEscape(page);
    await expect(shown('收货地区已通过配送范围校验')).toBeVisible();
    await button(page, '提交订单').click();
    await expect(page).toHaveURL('/mall/order/M0000000046');
    await expect(shown('浙江省杭州市西湖区 龙井路 1 号')).toBeVisible();
  });

  await test.step('payment: no once, then yes', async () => {
    await Promise.all([answerPayment(page, 'no'), button(page, '微信支付').click()]);
    await expect(shown('服务端暂未确认支付结果')).toBeVisible({ timeout: 15_000 });
    const [question] = await Promise.all([answerPayment(page, 'yes'), button(page, '微信支付').click()]);
    expect(question).toContain('399.00');
    await expect(shown('支付状态已由服务端确认')).toBeVisible();
    await expect(button(page, '微信支付')).toBeHidden();
  });

  await test.step('parcel, receipt', async () => {
    await lookAgainAfter(60);
    await button(page, '查看订单物流详情').click();
    await expect(shown('平台发往买家')).toBeVisible();
    await expect(shown('XF0000000046')).toBeVisible();
    await page.goBack();
    await pressAndAgree('确认收货');
    await expect(shown('已手动确认收货，售后申请截止')).toBeVisible();
  });

  await test.step('return with a photo, waybill, refund', async () => {
    await button(page, '退货退款').click();
    await page.getByLabel('退货原因说明').fill('左耳没有声音');
    await chooseFiles(button(page, '添加图片'));
    await expect(button(page, '移除凭证图片')).toBeVisible();
    await button(page, '提交退货退款申请').click();
    await expect(page.getByRole('img', { name: '退货凭证 1' }).first()).toBeVisible();

    await lookAgainAfter(20);
    await button(page, '选择退货承运公司').click();
    await page.getByRole('radio', { name: /迅风速运/ }).click();
    await page.getByLabel('退货运单号').fill('XF20260001');
    await button(page, '提交退货物流').click();
    await expect(shown('迅风速运 · XF20260001')).toBeVisible();

    await lookAgainAfter(20);
    await expect(shown('退回商品已验收，原路退款处理中。')).toBeVisible();
    await lookAgainAfter(20);
    await expect(shown('退款已完成')).toBeVisible();
  });
});
