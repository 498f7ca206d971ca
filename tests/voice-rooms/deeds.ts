import type { Page } from '@playwright/test';

import { OWNER } from '../accounts.ts';
import type { Deed } from '../deeds.ts';
import { button, chooseFiles } from '../page.ts';
import { expect } from '../support.ts';

export async function applyForRoom(page: Page) {
  await page.getByLabel('房间名称').fill('小满的电台');
  await page.getByLabel('房间公告').fill('每晚十点');
  await chooseFiles(button(page, '上传封面'));
  await expect(button(page, '更换封面')).toBeEnabled();
  await button(page, '立即创建').click();
}

// Left out: gifts, since a room changes by itself while two pages are compared; their own flow loses an answer.
export const voiceRooms: Deed[] = [
  { name: 'an application for a room', path: '/voice/create', press: applyForRoom, call: '**/room/create' },
  {
    name: "a revision of one's own room",
    as: OWNER,
    path: '/me/voice-room',
    press: ['提交审核'],
    call: '**/submit-revision',
  },
];
