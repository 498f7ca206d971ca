import { PLAYER } from '../accounts.ts';
import { holdReply, loseRequest, pressTwice, queryOf, refuse, watchRequests } from '../mishaps.ts';
import { acceptBoxes, button, scrollTo } from '../page.ts';
import { expect, test } from '../support.ts';

const PRODUCTS = '**/api/v2/mall/products?*';
const CART = '**/api/v2/mall/cart';
const QUANTITY = '**/api/v2/mall/cart/items/*';

test('the catalogue pages on past a failure, and shows only what was asked for last', async ({ visit, service }) => {
  const endOfPage2 = service.world.mall.shelves.onSale()[39]!.title;
  const page = await visit({ as: PLAYER, path: '/mall/99999' });
  await button(page, '返回商城').click();
  await expect(button(page, '查看商品 星云 7.1 电竞耳机')).toBeVisible();
  const lost = await loseRequest(page, PRODUCTS, { times: 1 });
  const late = await holdReply(page, PRODUCTS, { when: (request) => queryOf(request).page === '3' });
  const asked = await watchRequests(page, PRODUCTS);

  await scrollTo(page.getByText('网络请求失败'), 5000);
  expect([lost.length, asked.length]).toEqual([1, 1]);
  await button(page, '重试').click();
  await scrollTo(page.getByText(endOfPage2, { exact: true }), 5000);
  await expect.poll(() => asked.map((request) => queryOf(request).page)).toEqual(['2', '2', '3']);

  await page.getByRole('tab', { name: '桌面生活' }).click();
  await expect(button(page, /再来一局/)).toBeVisible();
  await late.release();
  await page.getByLabel('搜索商城商品').fill(' 键盘 ');
  await expect(button(page, /^查看商品 |双肩包/)).toHaveCount(0);
  expect(asked).toHaveLength(4);
  await page.keyboard.press('Enter');
  await expect(page.getByText('这里暂时没有商品')).toBeVisible();
  expect(queryOf(asked.at(-1)!)).toMatchObject({ category_id: '4', keyword: '键盘', page: '1' });
  await button(page, '清除搜索').click();
  await expect(button(page, /再来一局/)).toBeVisible();
});

test('a variant is chosen, put into the cart once, and the cart is changed one step at a time', async ({
  visit,
  service,
}) => {
  const { mall, people } = service.world;
  mall.carts.find(people.byMobile(PLAYER)!, 3).quantity = 5;
  const page = await visit({ as: PLAYER, path: '/mall/1' });
  const said = acceptBoxes(page);
  const added = await watchRequests(page, '**/api/v2/mall/cart/items');

  await button(page, '加入购物车').click();
  await expect(page.getByRole('radio', { name: /^有线版/ })).toBeChecked();
  await expect(page.getByRole('radio', { name: /^冠军礼盒版/ })).toBeDisabled();
  await page.getByRole('radio', { name: /^无线版/ }).click();
  await button(page, '确认').click();
  await expect(button(page, '选择规格，无线版')).toBeVisible();
  await expect(page.getByText('68 件', { exact: true })).toBeVisible();
  expect(added).toHaveLength(0);
  await pressTwice(button(page, '加入购物车'));
  await expect(page.getByText('已选 5 件')).toBeVisible();
  expect(added.map((request) => request.postDataJSON())).toEqual([{ sku_id: 102, quantity: 1 }]);

  /** The innermost element that has both the tick and the stepper. */
  const line = (title: string) =>
    page
      .locator('div', { has: page.getByRole('checkbox', { name: title }) })
      .filter({ has: button(page, '减少数量') })
      .last();
  const press = (title: string, name: string) => line(title).getByRole('button', { name });

  await page.getByRole('checkbox', { name: '破晓' }).click();
  await refuse(page, QUANTITY, '库存正在盘点', { times: 1 });
  const changes = await watchRequests(page, QUANTITY);
  await press('马克杯', '增加数量').click();
  await expect.poll(() => said.at(-1)).toMatch(/数量未更新[^]*库存正在盘点/);

  // Five are in the cart, and two are left.
  await loseRequest(page, CART, { times: 1 });
  await pressTwice(press('毛绒公仔', '减少数量'), press('马克杯', '增加数量'));
  await button(page, '重试').click();
  await expect(line('毛绒公仔').getByText('2', { exact: true })).toBeVisible();
  expect(changes.map((request) => request.postDataJSON().quantity)).toEqual([3, 2]);

  await press('王座', '移除商品').click();
  await expect(page.getByText('已选 3 件')).toBeVisible();
  await button(page, '去结算').click();
  await expect(page).toHaveURL(/\/mall\/checkout\?cart_ids=7(,|%2C)5(,|%2C)3$/);
});

test('what was changed a moment ago is what the next page shows, also over a slow line', async ({ visit }) => {
  const page = await visit({ as: PLAYER, path: '/mall/cart' });
  const quantity = page.getByRole('button', { name: '增加数量' }).first();
  await quantity.waitFor();
  const slow = await holdReply(page, QUANTITY, { times: 1 });
  const checkouts = await watchRequests(page, '**/checkout/quote');
  await quantity.click();
  await button(page, '去结算').click();
  await expect(page.getByText('正在加载结算资料')).toBeVisible();
  expect(checkouts).toHaveLength(0);
  await slow.release();
  const changed = slow.requests[0]!.postDataJSON().quantity;
  await expect.poll(() => checkouts.length).toBeGreaterThan(0);
  expect(checkouts[0]!.postDataJSON().items.map((item: { quantity: number }) => item.quantity)).toContain(changed);
});
