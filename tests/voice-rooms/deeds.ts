import type { Page } from '@playwright/test';

import { OWNER } from '../accounts.ts';
import type { Deed } from '../deeds.ts';
import { button, chooseFiles } from '../page.ts';
import { expect } from '../support.ts';

const nameOn = (device?: 'this' | 'other') => (device === 'other' ? '另一台手机的电台' : '小满的电台');

export async function applyForRoom(page: Page, device?: 'this' | 'other') {
  await page.getByLabel('房间名称').fill(nameOn(device));
  await page.getByLabel('房间公告').fill('每晚十点');
  await chooseFiles(button(page, '上传封面'));
  await expect(button(page, '更换封面')).toBeEnabled();
  await button(page, '立即创建').click();
}

// Left out: gifts, since a room changes by itself while two pages are compared. Their own flows lose answers.
export const voiceRooms: Deed[] = [
  {
    name: 'an application for a room',
    path: '/voice/create',
    press: applyForRoom,
    call: '**/room/create',
    isRivalled: true,
  },
  {
    name: "a revision of one's own room",
    as: OWNER,
    path: '/me/voice-room',
    press: async (page, device) => {
      await page.getByLabel('房间名称').fill(nameOn(device));
      await button(page, '提交审核').click();
    },
    call: '**/submit-revision',
    isRivalled: true,
  },
];
