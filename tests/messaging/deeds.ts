import type { Page } from '@playwright/test';

import type { Deed } from '../deeds.ts';
import { button, chooseFiles, fillFields, hear, segment } from '../page.ts';

async function found(page: Page, device: 'this' | 'other') {
  await chooseFiles(page.getByText('上传头像'));
  await fillFields(page, { 群名称: '夜猫子车队', 群介绍: device === 'this' ? '十点发车' : '九点发车' });
  await button(page, '提交创建').click();
}

async function kick(page: Page) {
  await segment(page, '成员').click();
  await button(page, '踢出').first().click();
  await hear(page, '已踢出成员');
  await segment(page, '待审核').click();
}

// Not here: a report, which no screen ever shows.
export const messaging: Deed[] = [
  {
    name: 'a gift in a chat',
    // They last talked weeks ago, so that no label counts the minutes.
    path: '/messages/chat?toid=10010',
    view: ['赠送礼物'],
    press: ['赠送', '确定送出'],
    call: '**/gift/giftfouser',
    // Nothing but the balance tells, so the user has been asked to look at it.
    mayRepeat: true,
    isRivalled: true,
  },
  {
    name: 'founding a group',
    path: '/messages/group-create',
    press: found,
    call: '**/group/create',
    isRivalled: true,
  },
  {
    name: 'asking to join a group',
    path: '/messages/group-info?group_id=6002',
    press: ['申请加入'],
    call: '**/group/join',
  },
  {
    name: 'letting somebody into a group',
    path: '/messages/group-manage?group_id=6001',
    press: (page, device) =>
      button(page, device === 'this' ? '同意' : '拒绝')
        .first()
        .click(),
    call: '**/group/member-review',
    // The next press is for the next in the list.
    mayRepeat: true,
    isRivalled: true,
  },
  {
    name: 'removing somebody from a group',
    path: '/messages/group-manage?group_id=6001',
    press: kick,
    call: '**/group/member-review',
    // The same.
    mayRepeat: true,
  },
  {
    name: 'marking all chats read',
    path: '/messages',
    press: ['标记当前分类已读', '确认已读'],
    call: '**/chat/read-all',
    mayRepeat: true,
  },
];
