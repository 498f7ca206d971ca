import type { Page } from '@playwright/test';

import type { Deed } from '../deeds.ts';
import { press } from '../page.ts';

const CHECKOUT = '/mall/checkout?cart_ids=6';

/** Done in the address book, which then closes: the page beneath shows where the goods go. */
const inAddressBook = (work: (page: Page) => Promise<unknown>) => async (page: Page) => {
  await press(page, '选择或管理收货地址');
  await work(page);
  await page.getByRole('heading', { name: '选择收货地址' }).waitFor();
  await page.keyboard.press('Escape');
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

export const mall: Deed[] = repeatable.map((deed) => ({ ...deed, mayRepeat: true }));
