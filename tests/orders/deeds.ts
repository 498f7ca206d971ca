/*
 * Describes actions on orders, services, certifications and guilds as data: where each starts,
 * what is pressed and which call it makes. The presses are either names and patterns or a
 * function, used where a tab has to be opened, a text entered or the two devices have to act
 * differently. Nothing runs here; the functions get their page from whoever carries out a deed.
 * Some entries build on an earlier step, such as withdrawing, which has to apply first.
 */
import type { Page } from '@playwright/test';

import { COMPANION } from '../accounts.ts';
import type { Deed } from '../deeds.ts';
import { button, press, segment } from '../page.ts';

/** A press ends the load of a further page, which the list then asks for only when it is moved. */
async function decide(page: Page, device: 'this' | 'other') {
  await page.getByText('没有更多陪陪了').waitFor();
  // Both devices take the first applicant but decide in opposite ways, so the result depends on
  // whose decision counted.
  await button(page, device === 'this' ? /^同意/ : /^拒绝/)
    .first()
    .click();
}

/** On an order that is under way. The page ends where its address leads. */
const changeServed = (action: string) => async (page: Page) => {
  // The action is fixed when the list is built and the page comes later, so one function serves
  // confirming, completing and refunding.
  await segment(page, '进行中').click();
  await button(page, action).first().click();
  // The question is confirmed and the message after it closed, so that the tabs can be used again.
  await press(page, '确定', '知道了');
  await segment(page, '未接单').click();
};

/**
 * Each device enters a name of its own, so the name of the guild tells whose application got
 * through. It stops at the press and leaves the message open, which the withdrawal below closes
 * itself.
 */
async function found(page: Page, device: 'this' | 'other') {
  await page.getByPlaceholder('请填写公会名称').fill(device === 'this' ? '小满茶水间' : '小满咖啡馆');
  await page.getByPlaceholder('请输入公会介绍').fill('慢慢来');
  await button(page, '提交申请').click();
}

// Not here: a review, whose own flow loses its answer too.
export const orders: Deed[] = [
  {
    name: 'paying for an order',
    path: '/home/settlement?gameId=101',
    press: [/立即支付/, '查看订单'],
    call: '**/paygoods',
    // The buyer has looked.
    mayRepeat: true,
  },
  { name: 'cancelling an order', path: '/home/my-order', press: ['申请取消订单', '确定'], call: '**/tuipass' },
  { name: 'confirming an order', path: '/home/my-order', press: changeServed('确认完成'), call: '**/tuipass' },
  {
    name: 'completing an order',
    as: COMPANION,
    path: '/home/my-order?type=2',
    press: changeServed('完成服务'),
    call: '**/tuipass',
    // The next press is for the next in the list, here and below.
    mayRepeat: true,
  },
  {
    name: 'paying an order back',
    as: COMPANION,
    path: '/home/my-order?type=2',
    press: changeServed('主动退款'),
    call: '**/tuipass',
    mayRepeat: true,
  },
  {
    name: 'accepting an order',
    as: COMPANION,
    path: '/home/my-order?type=2',
    press: ['确认接单', '确定'],
    call: '**/games/status',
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
    // Both devices edit the first service, one to 慢慢教 and the other to 马上教, so the text tells
    // whose edit was kept.
    press: async (page, device) => {
      await button(page, '修改').first().click();
      await page.getByPlaceholder('请输入介绍').fill(device === 'this' ? '慢慢教' : '马上教');
      await button(page, '提交').click();
    },
    call: '**/edit_goods',
    mayRepeat: true,
    isRivalled: true,
  },
  {
    name: 'applying for a certification',
    path: '/me/game-certification/apply?gameId=1',
    press: async (page, device) => {
      // A refused application opens filled in, so the introduction is the one field that has to
      // change before it is sent.
      await button(page, '重新提交资料').click();
      await page.getByLabel('技能介绍').fill(device === 'this' ? '慢慢教' : '马上教');
      await button(page, '提交审核').click();
    },
    call: '**/add_new',
    isRivalled: true,
  },
  { name: 'joining a guild', path: '/home/guild', press: ['申请加入公会', '确定'], call: '**/regteam' },
  {
    name: 'taking back an application to a guild',
    path: '/home/guild',
    press: ['申请加入公会', '确定', '撤销公会申请', '确定'],
    call: '**/team_apply_cancel',
    mayRepeat: true,
  },
  {
    name: 'founding a guild',
    path: '/home/guild-center',
    press: found,
    call: '**/team_reg',
    isRivalled: true,
  },
  {
    name: 'taking back the founding of a guild',
    path: '/home/guild-center',
    // There must be an application before it can be taken back. Its text doesn't matter here, so
    // the name for this device is used whichever device acts.
    press: async (page) => {
      await found(page, 'this');
      // The message about the founding is closed first; 重新申请 then makes the call that this entry
      // names.
      await press(page, '知道了', '重新申请');
    },
    call: '**/team_del',
    mayRepeat: true,
  },
  {
    name: 'admitting somebody to a guild',
    as: COMPANION,
    path: '/home/guild-members?id=7001&type=2',
    press: decide,
    call: '**/team_user_pass',
    mayRepeat: true,
    isRivalled: true,
  },
  {
    name: 'sending somebody out of a guild',
    as: COMPANION,
    path: '/home/guild-members?id=7001&type=1',
    press: [/^解除/],
    call: '**/team_user_pass',
    mayRepeat: true,
  },
];
