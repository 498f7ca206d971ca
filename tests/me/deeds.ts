import type { Page } from '@playwright/test';

import type { Deed } from '../deeds.ts';
import { button, chooseFiles, fillFields, press } from '../page.ts';

/** One of those whom the ready player follows; she has shown no papers yet. */
const UNVERIFIED = '13900003000';

async function applyForVerification(page: Page) {
  await fillFields(page, { 姓名: '林小舟', 身份证号: '33010620000101001x' });
  await chooseFiles(button(page, '上传身份证正面'));
  await press(page, '提交审核');
}

async function switchOnTeenMode(page: Page) {
  await page.getByRole('switch', { name: '青少年模式' }).click();
  await page.getByPlaceholder('请设置4到6位数字密码').fill('1234');
  await page.getByPlaceholder('请再次输入密码').fill('1234');
  await press(page, '确认');
}

// Not here: a new password, which no screen ever shows; outfits and feedback, which end on a view without an address of
// its own; and an unblock, whose long list reuses its rows in any order. The area's flows lose the answers of these three.
export const me: Deed[] = [
  {
    name: 'applying for the real-name check',
    as: UNVERIFIED,
    path: '/me/verification',
    press: applyForVerification,
    call: '**/renzheng_pass',
  },
  {
    name: 'withdrawing that application',
    as: UNVERIFIED,
    path: '/me/verification',
    press: async (page) => {
      await applyForVerification(page);
      await press(page, '撤回申请');
    },
    call: '**/renzheng_del',
    // The next press is for the next application.
    mayRepeat: true,
  },
  { name: 'switching on the teen mode', path: '/me/settings', press: switchOnTeenMode, call: '**/set_passmore' },
  {
    name: 'saving the profile',
    path: '/me/edit',
    press: async (page) => {
      await page.getByLabel('昵称').fill('小满打野了');
      await press(page, '保存', '确定');
    },
    call: '**/four/userset',
    mayRepeat: true,
  },
];
