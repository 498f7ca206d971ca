import type { Page } from '@playwright/test';

import { COMPANION, OWNER, PLAYER } from '../accounts.ts';
import { holdReply, loseRequest, pressTwice, watchRequests } from '../mishaps.ts';
import { button, chooseFiles, segment } from '../page.ts';
import { expect, openInPlace, test } from '../support.ts';

const API = '**/api/v4/platform-team';

async function search(page: Page, keyword: string) {
  await page.getByLabel('搜索战队').fill(keyword);
  await page.getByLabel('搜索战队').press('Enter');
}

async function say(page: Page, words: string) {
  await segment(page, '战队频道').click();
  await segment(page, '日常闲聊').click();
  await page.getByLabel('频道消息').fill(words);
  await pressTwice(button(page, '发送'));
  await expect(page.getByLabel('频道消息')).toHaveValue('');
  await expect(page.getByText(words)).toHaveCount(1);
  await expect(page.getByText(words)).toBeInViewport();
}

test('one founds a team, another joins it, both talk, and it changes hands', async ({ visit, service }) => {
  test.slow();
  const founder = await visit({ as: OWNER, path: '/teams' });
  await button(founder, '创建战队').click();
  await button(founder, '立即创建').click();
  await expect(founder.getByText('战队名称需要 2～24 个字符')).toBeInViewport();

  await chooseFiles(button(founder, '上传战队头像'), 'assets/images/team-illustration.png');
  await expect(button(founder, '更换战队头像')).toBeEnabled();
  await founder.getByLabel('战队名称').fill('蓝鲸一队');
  for (const name of ['请选择省 / 市 / 区', '广东省', '东莞市', '确认地区']) await button(founder, name).click();
  await button(founder, '立即创建').click();
  await expect(founder.getByText('资料审核中')).toBeVisible();
  await expect(founder.getByText('广东省 / 东莞市')).toBeVisible();

  const guest = await visit({ as: '13900001020', path: '/teams' });
  const applied = await watchRequests(guest, `${API}/apply`);
  await search(guest, '蓝鲸一队');
  await expect(guest.getByText('暂无匹配的战队')).toBeVisible();
  service.world.clock.advance(20);
  await search(guest, '蓝鲸一队');
  await button(guest, /蓝鲸一队/).click();
  await pressTwice(button(guest, '申请加入'));
  await expect(guest.getByText('申请已提交，等待队长审核')).toBeVisible();
  expect(applied).toHaveLength(1);

  await button(founder, '进入战队').click();
  await button(founder, '同意').click();
  await expect(founder.getByText('暂无待审核申请')).toBeVisible();
  await say(founder, '今晚八点集合');
  await guest.reload();
  await say(guest, '请多指教');
  await expect(guest.getByText('今晚八点集合')).toBeVisible();

  const { platformTeams, people } = service.world;
  const captain = people.byMobile(OWNER)!;
  const team = platformTeams.teamOf(captain)!;
  for (let nth = 1; nth <= 20; nth += 1) platformTeams.say(team, captain, 'chat', `第 ${nth} 条`);
  await say(guest, '明天见');

  await segment(founder, '成员列表').click();
  await button(founder, '转让队长 橘子海').click();
  await button(founder, '确认').click();
  await button(founder, '退出战队').click();
  await button(founder, '确认').click();
  await expect(founder).toHaveURL(/\/teams$/);
  await guest.reload();
  await expect(guest.getByText('1/100')).toBeVisible();
  await expect(button(guest, '解散战队')).toBeEnabled();
});

test('the list keeps its search through the other view and a team that one leaves', async ({ visit }) => {
  const page = await visit({ as: COMPANION, path: '/teams' });
  await search(page, '没有这支');
  await expect(page.getByText('暂无匹配的战队')).toBeVisible();
  await search(page, '3101');
  await segment(page, '我的战队').click();
  await expect(page.getByText('ID 3101 · 成员')).toBeVisible();
  await segment(page, '战队列表').click();
  await pressTwice(button(page, /小满电竞/));

  await segment(page, '战队频道').click();
  await page.getByLabel('频道消息').fill('还没想好');
  await segment(page, '成员列表').click();
  await segment(page, '战队频道').click();
  await expect(page.getByLabel('频道消息')).toHaveValue('还没想好');
  await segment(page, '成员列表').click();

  await button(page, '退出战队').click();
  await button(page, '确认').click();
  await expect(button(page, /小满电竞.*13 \/ 100/)).toBeVisible();
  await expect(page.getByLabel('搜索战队')).toHaveValue('3101');
});

test('a failed load can be repeated, and a late one shows nothing under another address', async ({ visit }) => {
  const page = await visit({ as: PLAYER, path: '/teams?view=mine' });
  await button(page, '进入战队').waitFor();
  await loseRequest(page, `${API}/mine`, { times: 1 });
  await page.reload();
  await expect(page.getByText('网络请求失败')).toBeVisible();
  await expect(button(page, '创建战队')).toBeHidden();
  await segment(page, '战队列表').click();

  await loseRequest(page, `${API}/detail?*`, { times: 1 });
  await button(page, /白鲸战队/).click();
  await expect(page.getByText('网络请求失败')).toBeVisible();

  const late = await holdReply(page, `${API}/detail?team_id=3001`);
  await button(page, '重新加载').click();
  await expect.poll(() => late.requests.length).toBe(1);
  await openInPlace(page, '/teams?teamId=3102');
  late.release();
  await expect(page.getByRole('heading', { name: '柚子官方战队' })).toBeVisible();
  await expect(segment(page, '战队频道')).toBeDisabled();
  await expect(button(page, '申请加入')).toBeHidden();
});
