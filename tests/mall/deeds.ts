import type { Page } from '@playwright/test';

import type { Deed } from '../deeds.ts';
import { press, pressEscape } from '../page.ts';

const CHECKOUT = '/mall/checkout?cart_ids=6';

/** Done in the address book, which then closes: the page beneath shows where the goods go. */
const inAddressBook = (work: (page: Page) => Promise<unknown>) => async (page: Page) => {
  await press(page, '选择或管理收货地址');
  await work(page);
  await page.getByRole('heading', { name: '选择收货地址' }).waitFor();
  await pressEscape(page);
};

async function addAddress(page: Page) {
  await press(page, '新增收货地址');
  await page.getByLabel('收货人姓名').fill('云川');
  await page.getByLabel('收货手机号').fill('13800000002');
  await press(page, '选择收货地区', '选择浙江省', '选择杭州市', '选择西湖区');
  await page.getByLabel('详细地址').fill('龙井路 1 号');
  await page.getByRole('switch').click();
  await press(page, '保存地址');
}

/** None of these is to be prevented when it is done a second time. */
const repeatable: Omit<Deed, 'mayRepeat'>[] = [
  { name: 'a line leaves the cart', path: '/mall/cart', press: ['移除商品'], call: '**/cart/items/*/delete' },
  { name: 'one more of a line', path: '/mall/cart', press: ['增加数量'], call: '**/cart/items/*' },
  { name: 'a new address', path: CHECKOUT, press: inAddressBook(addAddress), call: '**/addresses/save' },
  {
    name: 'another default address',
    path: CHECKOUT,
    press: inAddressBook((page) => page.getByRole('button', { name: '设为默认' }).first().click()),
    call: '**/addresses/*/default',
  },
  {
    name: 'an address is deleted',
    path: CHECKOUT,
    press: inAddressBook((page) => page.getByRole('button', { name: '删除' }).first().click()),
    call: '**/addresses/*/delete',
  },
];

const UNPAID = '/mall/order/M0000000045';
const PAID = '/mall/order/M0000000044';
const SHIPPED = '/mall/order/M0000000043';
const APPROVED = '/mall/order/M0000000032';

async function askForReturn(page: Page) {
  await press(page, '退货退款');
  await page.getByLabel('退货原因说明').fill('键帽有划痕');
  await press(page, '提交退货退款申请');
}

async function sendBack(page: Page) {
  await press(page, '选择退货承运公司');
  await page.getByRole('radio', { name: /迅风速运/ }).click();
  await page.getByLabel('退货运单号').fill('XF20260001');
  await press(page, '提交退货物流');
}

export const mall: Deed[] = [
  ...repeatable.map((deed) => ({ ...deed, mayRepeat: true })),
  // The word of it goes with the next look.
  { name: 'an order is cancelled', path: UNPAID, press: ['取消订单', /订单已取消/], call: '**/cancel' },
  { name: 'a paid order is refunded', path: PAID, press: ['申请退款'], call: '**/cancel' },
  { name: 'goods are received', path: SHIPPED, press: ['确认收货'], call: '**/receive' },
  { name: 'a return', path: SHIPPED, press: askForReturn, call: '**/return' },
  { name: 'the waybill of a return', path: APPROVED, press: sendBack, call: '**/return-logistics/tracked' },
];
