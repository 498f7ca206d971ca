import type { Page } from '@playwright/test';

import { COMPANION } from '../accounts.ts';
import type { Deed } from '../deeds.ts';
import { button } from '../page.ts';

/** A press ends the load of a further page, which the list then asks for only when it is moved. */
async function admit(page: Page) {
  await page.getByText('没有更多陪陪了').waitFor();
  await button(page, /^同意/).first().click();
}

// Not here: a payment and a review, whose own flows lose their answers too.
export const orders: Deed[] = [
  { name: 'cancelling an order', path: '/home/my-order', press: ['申请取消订单', '确定'], call: '**/tuipass' },
  {
    name: 'accepting an order',
    as: COMPANION,
    path: '/home/my-order?type=2',
    press: ['确认接单', '确定'],
    call: '**/games/status',
    // The next press is for the next in the list.
    mayRepeat: true,
  },
  {
    name: 'pausing a service',
    as: COMPANION,
    path: '/home/peipei-center',
    press: ['暂停', '确认暂停'],
    call: '**/zanting',
    mayRepeat: true,
  },
  {
    name: 'deleting a service',
    as: COMPANION,
    path: '/home/peipei-center',
    press: ['删除', '确认删除'],
    call: '**/delGoods',
    mayRepeat: true,
  },
  {
    name: 'editing a service',
    as: COMPANION,
    path: '/home/peipei-center',
    press: ['修改', '提交'],
    call: '**/edit_goods',
    mayRepeat: true,
  },
  {
    name: 'applying for a certification',
    path: '/me/game-certification/apply?gameId=1',
    press: ['重新提交资料', '提交审核'],
    call: '**/add_new',
  },
  { name: 'joining a guild', path: '/home/guild', press: ['申请加入公会', '确定'], call: '**/regteam' },
  {
    name: 'founding a guild',
    path: '/home/guild-center',
    press: async (page) => {
      await page.getByPlaceholder('请填写公会名称').fill('小满茶水间');
      await page.getByPlaceholder('请输入公会介绍').fill('慢慢来');
      await button(page, '提交申请').click();
    },
    call: '**/team_reg',
  },
  {
    name: 'admitting somebody to a guild',
    as: COMPANION,
    path: '/home/guild-members?id=7001&type=2',
    press: admit,
    call: '**/team_user_pass',
    mayRepeat: true,
  },
];
