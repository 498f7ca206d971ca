import { PLAYER } from '../accounts.ts';
import { changeReply, loseRequest } from '../mishaps.ts';
import { shown } from '../page.ts';
import { expect, openInPlace, test } from '../support.ts';

const PROJECT = '/events/projects/detail?comp_id=301&category_id=3011';
const MATCHES = '**/api/v3/tournament/published-schedules?*';

test('a project shows its matches and teams and leads to its signup', async ({ visit }) => {
  const page = await visit({ as: PLAYER, path: `${PROJECT}&tab=schedule` });
  const matches = page.getByRole('button', { name: /^查看比赛：/ });
  await expect(page.getByText('共 55 场')).toBeVisible();
  await expect(matches).toHaveCount(50);
  await page.getByRole('button', { name: '加载更多比赛' }).click();
  await expect(matches).toHaveCount(55);
  await expect(page.getByRole('heading', { name: '淘汰赛' })).toHaveCount(1);
  await expect(page.getByRole('button', { name: '报名已结束' })).toBeDisabled();

  await matches.nth(3).dblclick();
  await expect(page).toHaveURL(/\/events\/match-detail\?s_id=\d+$/);
  await page.goBack();
  await page.getByRole('tab', { name: '参赛队伍' }).click();
  await expect(page.getByRole('tab', { selected: true })).toHaveText('参赛队伍');
  await expect(page.getByText('共 31 支')).toBeVisible();
  await page.getByRole('link', { name: '查看所属战队白鲸战队' }).click();
  await expect(page).toHaveURL(/\/teams\?teamId=\d+$/);
  await expect(page.getByRole('heading', { name: '白鲸战队' })).toBeVisible();

  await page.goto('/events/projects/detail?comp_id=302&category_id=3021');
  await page.getByRole('button', { name: '立即报名' }).click();
  await expect(page).toHaveURL('/events/squad-signup?tournamentId=302&categoryId=3021');
});

test('whoever waits for a signup can press as soon as it has opened', async ({ visit, service }) => {
  const { clock, tournaments } = service.world;
  const { signup } = tournaments.byId(302)!;
  signup.from = clock.now() + 3600;
  const page = await visit({ as: PLAYER, path: '/events/list' });
  await page.clock.install();
  await page.goto('/events/projects/detail?comp_id=302&category_id=3021');
  await expect(page.getByRole('button', { name: '报名未开始' })).toBeDisabled();
  const tournament = await page.context().newPage();
  await tournament.goto('/events/detail?comp_id=302&tab=projects');
  await expect(shown(tournament, '报名未开始').first()).toBeVisible();

  clock.advance(3600);
  await page.clock.fastForward(3_602_000);
  await expect(page.getByRole('button', { name: '立即报名' })).toBeEnabled();
  await expect(shown(tournament, '立即报名').first()).toBeVisible();
  await expect(shown(tournament, '报名未开始')).toHaveCount(0);
});

test('a tab is marked at once, and its fifty matches follow', async ({ visit }) => {
  const page = await visit({ as: PLAYER, path: PROJECT });
  const matches = page.getByRole('button', { name: /^查看比赛：/ });
  const atOnce = await page.getByRole('tab', { name: '赛程及对战' }).evaluate(async (tab: HTMLElement) => {
    tab.click();
    await Promise.resolve();
    return { isMarked: tab.ariaSelected, hasMatches: document.body.innerText.includes('共 55 场') };
  });
  expect(atOnce).toEqual({ isMarked: 'true', hasMatches: false });
  await expect(matches).toHaveCount(50);
});

test('matches that fail to load leave the rest of the project in place', async ({ visit }) => {
  const page = await visit({ as: PLAYER, path: '/policy-detail?id=27&type=pages' });
  await loseRequest(page, MATCHES);
  await page.goto(PROJECT);
  await expect(page.getByText('武汉 · 蓝鲸电竞馆')).toBeVisible();
  await page.getByRole('tab', { name: '赛程及对战' }).click();
  await page.unroute(MATCHES);
  await page.getByRole('button', { name: '网络请求失败，点击重试' }).click();
  await expect(page.getByText('共 55 场')).toBeVisible();

  await loseRequest(page, MATCHES);
  await page.getByRole('button', { name: '加载更多比赛' }).click();
  await expect(page.getByRole('button', { name: '加载失败，点击重试' })).toBeVisible();
  await expect(page.getByRole('button', { name: /^查看比赛：/ })).toHaveCount(50);
});

test('a long score is shown whole, however little room there is', async ({ visit }) => {
  const page = await visit({ as: PLAYER, path: '/policy-detail?id=27&type=pages' });
  await changeReply(page, MATCHES, ({ data }) => {
    Object.assign(data.list[0], { schedule_status: 2, score: { a: 113, b: 109 } });
  });
  for (const path of [
    `${PROJECT}&tab=schedule`,
    '/events/detail?comp_id=301&tab=schedule',
    '/events/live',
    '/events',
  ]) {
    await page.goto(path);
    const score = shown(page, '113 : 109');
    await expect(score).toBeVisible();
    expect(await score.evaluate((text) => text.scrollWidth - text.clientWidth), path).toBe(0);
  }
});

test('nothing of one project stays on show for the next', async ({ visit }) => {
  const page = await visit({ as: PLAYER, path: '/events/projects/detail?comp_id=302&category_id=3021' });
  await expect(page.getByRole('button', { name: '立即报名' })).toBeVisible();
  await page.route('**/api/v3/tournament/project-detail?*', () => {});
  await openInPlace(page, PROJECT);
  await expect(page.getByText('项目详情加载中')).toBeVisible();
  await expect(page.getByRole('button', { name: '立即报名' })).toBeHidden();
});
