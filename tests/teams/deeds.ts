import type { Page } from '@playwright/test';

import { COMPANION, OWNER } from '../accounts.ts';
import type { Deed } from '../deeds.ts';
import { button, press } from '../page.ts';

const OWN = '/teams?teamId=3101';

async function found(page: Page) {
  await button(page, '创建战队').first().click();
  await page.getByLabel('战队名称').fill('蓝鲸一队');
  await press(page, '请选择省 / 市 / 区', '广东省', '东莞市', '确认地区', '立即创建');
}

async function edit(page: Page, device: 'this' | 'other') {
  await press(page, '编辑战队资料');
  await page.getByLabel('战队名称').fill(device === 'this' ? '小满茶水间' : '小满咖啡馆');
  await press(page, '保存修改');
}

/** On the first applicant. */
const decide = (page: Page, device: 'this' | 'other') =>
  button(page, device === 'this' ? '同意' : '拒绝')
    .first()
    .click();

async function say(page: Page) {
  await page.getByLabel('频道消息').fill('今晚八点集合');
  await press(page, '发送');
}

/** In its question the button is called as the one that opens it. */
const pressAndConfirm = (name: string) => async (page: Page) => {
  await button(page, name).first().click();
  await button(page.getByRole('dialog'), name).click();
};

// Not here: another captain. The list lays its rows anew, and leaves them in the old order for whoever reads the page.
const standing: Deed[] = [
  { name: 'founding a team', as: OWNER, path: '/teams?view=mine', press: found, call: '**/platform-team/create' },
  { name: 'a new name for a team', path: OWN, press: edit, call: '**/platform-team/update', isRivalled: true },
  {
    name: 'an application to a team',
    as: OWNER,
    path: '/teams?teamId=3001',
    press: ['申请加入'],
    call: '**/platform-team/apply',
  },
  // The next press is for the next applicant, and for the next member.
  {
    name: 'an applicant is let in',
    path: OWN,
    press: decide,
    call: '**/platform-team/review',
    mayRepeat: true,
    isRivalled: true,
  },
  {
    name: 'a member is removed',
    path: OWN,
    press: [/^移出成员/, '确认'],
    call: '**/platform-team/remove',
    mayRepeat: true,
  },
  { name: 'leaving a team', as: COMPANION, path: OWN, press: ['退出战队', '确认'], call: '**/platform-team/leave' },
  { name: 'disbanding a team', path: OWN, press: ['解散战队', '确认'], call: '**/platform-team/disband' },
  {
    name: 'a word in a channel',
    path: `${OWN}&tab=channel`,
    press: say,
    call: '**/platform-team/messages',
    mayRepeat: true,
  },
];

const FULL = '/events/my/team-edit?teamId=1';

const temporary: Deed[] = [
  {
    name: 'a new temporary team',
    path: '/events/team-create?tournamentId=311',
    async press(page) {
      await page.getByLabel('临时战队名称').fill('家');
      await page.getByRole('radio', { name: '王者荣耀' }).click();
      await page.getByRole('checkbox', { name: /家庭双人组/ }).click();
      await press(page, '查看赛事规则', '我已熟知赛事规则');
      await page.getByRole('checkbox', { name: '阅读赛事规则后手动勾选' }).click();
      await press(page, '创建赛事临时战队', 'OK');
    },
    call: '**/createTeam',
  },
  {
    name: 'the temporary team is renamed',
    path: FULL,
    async press(page) {
      await press(page, '编辑战队资料');
      await page.getByLabel('战队名称').fill('周末也加班');
      await press(page, '保存');
    },
    call: '**/updateTeam',
    mayRepeat: true,
  },
  {
    name: 'a friend is turned away',
    path: FULL,
    press: pressAndConfirm('拒绝'),
    call: '**/reviewTeamMember',
    mayRepeat: true,
  },
  {
    name: 'a friend is sent away',
    path: FULL,
    press: pressAndConfirm('踢出'),
    call: '**/removeTeamMember',
    mayRepeat: true,
  },
  { name: 'a team is handed in', path: FULL, press: ['提交报名资格审核'], call: '**/submitTeamAudit' },
  {
    name: 'a team is taken back',
    path: '/events/my/team-edit?teamId=2',
    press: ['撤回报名资格审核'],
    call: '**/withdrawTeamAudit',
  },
  {
    name: 'leaving friends',
    path: '/events/my/team-edit?teamId=3',
    press: ['退出战队', '退出'],
    call: '**/leaveTeam',
  },
  { name: 'asking friends', path: '/events/my/team-edit?teamId=5', press: ['申请加入', 'OK'], call: '**/applyTeam' },
];

export const teams: Deed[] = [...standing, ...temporary];
