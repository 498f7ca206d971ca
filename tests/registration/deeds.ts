import { TEENAGER } from '../accounts.ts';
import type { Deed } from '../deeds.ts';
import { button, press } from '../page.ts';
import { expect } from '../support.ts';

/** Registrations themselves repeat on purpose, under an id of their own. */
export const registration: Deed[] = [
  {
    name: 'a squad is formed',
    path: '/events/squad-signup?tournamentId=339&categoryId=3392',
    press: ['建立第1队'],
    call: '**/squad/create',
  },
  {
    name: 'a squad is given up',
    path: '/events/squad-signup?tournamentId=306&categoryId=3061',
    press: [/更多操作/, /放弃本次报名/, '确认放弃'],
    call: '**/squad/discard',
  },
  {
    name: 'a game record',
    path: '/events/my',
    async press(page) {
      await button(page, '王者荣耀游戏详情').click();
      await page.getByLabel('战绩说明').fill('先手必胜');
      await press(page, '保存战绩', '确定');
      await expect(page).toHaveURL('/events/my');
    },
    call: '**/saveGameRecord',
    mayRepeat: true,
  },
  {
    name: 'the way out of teen mode',
    as: TEENAGER,
    path: '/events/my',
    async press(page) {
      await button(page, '退出青少年模式').click();
      await page.getByLabel('青少年模式密码').fill('1234');
      await button(page, '确认').click();
    },
    call: '**/set_passmore',
    mayRepeat: true,
  },
];
