import type { Page } from '@playwright/test';

import { PLAYER } from '../accounts.ts';
import { changeReply, holdReply, loseRequest, pressTwice, queryOf, refuse, watchRequests } from '../mishaps.ts';
import { button, draw, scrollTo, segment } from '../page.ts';
import { expect, openInPlace, test } from '../support.ts';

const LIST = '**/api/v2/mall/orders?*';

const cards = (page: Page) => page.getByRole('button', { name: /订单号/ });

test('the orders come page by page, and each tab shows only its own', async ({ visit }) => {
  const page = await visit({ as: PLAYER, path: '/mall/orders' });
  await expect(cards(page).first()).toContainText('去付款');
  await expect(cards(page).filter({ hasText: 'M0000000043' })).toContainText(/等 4 件.*共 5 件/);

  await loseRequest(page, LIST, { times: 1 });
  const asked = await watchRequests(page, LIST);
  await scrollTo(page.getByText('加载更多订单'), 5000);
  await button(page, '加载更多订单').click();
  await expect(page.getByRole('alert')).toHaveText('网络请求失败');
  await pressTwice(button(page, '加载更多订单'));
  await scrollTo(page.getByText('M0000000006'), 5000);
  await button(page, '加载更多订单').click();
  await scrollTo(page.getByText('已显示全部订单'), 5000);
  expect(asked.map((request) => queryOf(request).page)).toEqual(['2', '2', '3']);

  const unpaid = await holdReply(page, LIST, { times: 1 });
  await segment(page, '待付款').click();
  await expect.poll(() => unpaid.requests.length).toBe(1);
  await refuse(page, LIST, '系统繁忙', { times: 1 });
  await segment(page, '待发货').click();
  await expect(page.getByText('系统繁忙')).toBeVisible();
  unpaid.release();
  await expect(cards(page)).toHaveCount(0);
  await button(page, '重试').click();
  await expect(cards(page)).toHaveText([/M0000000044/]);

  await cards(page).click();
  await expect(page).toHaveURL('/mall/order/M0000000044');
  await loseRequest(page, LIST, { times: 1 });
  await page.goBack();
  await expect(page.getByRole('alert')).toHaveText('网络请求失败');
  await expect(cards(page)).toHaveText([/M0000000044/]);

  // Pages that have shifted bring an order twice.
  await changeReply(page, LIST, ({ data }) => data.items.push(...data.items));
  await button(page, '重试').click();
  await expect(cards(page)).toHaveText([/M0000000044/, /M0000000044/]);
});

test('a row of tabs stays where it was scrolled to while another page covers it', async ({ visit }) => {
  const page = await visit({ as: PLAYER, path: '/mall/orders' });
  await expect(cards(page).first()).toBeVisible();
  const row = page.getByRole('tablist');
  await row.evaluate((strip) => (strip.scrollLeft = 60));
  await button(page, '购物车').click();
  await expect(row).toBeHidden();
  await page.goBack();
  // It would jump a moment after it is seen.
  await draw(page, 10);
  expect(await row.evaluate((strip) => strip.scrollLeft)).toBe(60);
});

test('a parcel is followed in both directions, and stays on show when a refresh fails', async ({ visit }) => {
  const page = await visit({ as: PLAYER, path: '/mall/logistics/M0000000043?afterSaleId=x' });
  await expect(page.getByText('平台发往买家')).toBeVisible();
  await page.context().grantPermissions(['clipboard-read', 'clipboard-write']);
  await button(page, '复制物流单号').click();
  await expect(page.getByText('物流单号已复制')).toBeVisible();
  expect(await page.evaluate(() => navigator.clipboard.readText())).toBe('XF0000000043');

  await changeReply(page, '**/M0000000043/logistics', ({ data }) => (data.status_text = '已到驿站'));
  await refuse(page, '**/mall/orders/M0000000043', '系统繁忙', { times: 1 });
  await button(page, '刷新物流信息').click();
  await expect(page.getByText('系统繁忙；当前保留上次获取的信息')).toBeVisible();
  await expect(page.getByText('快递员周师傅正在派送')).toBeVisible();
  await expect(page.getByText('已到驿站')).toBeHidden();
  await button(page, '重试读取物流信息').click();
  await expect(page.getByText('已到驿站')).toBeVisible();

  const asked = await watchRequests(page, '**/mall/orders/M0000000030**');
  await openInPlace(page, '/mall/logistics/M0000000030?direction=back&afterSaleId=4');
  await expect(page.getByText('物流方向或售后编号无效，请返回订单重新进入')).toBeVisible();
  expect(asked).toHaveLength(0);
  await openInPlace(page, '/mall/logistics/M0000000030?direction=return&afterSaleId=004');
  await expect(page.getByText('买家寄回平台 · 售后 #4')).toBeVisible();
  await expect(page.getByText('退货已签收，等待平台验收')).toHaveCount(2);
});
