import type { Page } from '@playwright/test';

import { PLAYER } from '../accounts.ts';
import { loseRequest } from '../mishaps.ts';
import { segment } from '../page.ts';
import { expect, openInPlace, test } from '../support.ts';

const MATCHES = '**/api/v3/tournament/published-schedules?*';
const DICTS = '**/api/tournament/dicts?*';

const matches = (page: Page) => page.getByRole('button', { name: /^查看对战：/ });

test('a tournament leads to its projects, matches, texts and photos', async ({ visit }) => {
  const page = await visit({ as: PLAYER, path: '/events/detail?tournamentId=&comp_id=301&tab=projects' });
  await expect(segment(page, '比赛项目')).toHaveAttribute('aria-selected', 'true');
  await page.getByRole('button', { name: '查看王者荣耀 1v1 单挑赛项目详情' }).click();
  await expect(page).toHaveURL(/\/events\/projects\/detail\?comp_id=301&category_id=3012$/);
  await page.goBack();

  await openInPlace(page, '/events/detail?comp_id=301&tab=schedule');
  await expect(matches(page)).toHaveCount(6);
  await page.getByRole('button', { name: '查看更多赛程' }).click();
  await expect(matches(page)).toHaveCount(12);
  await matches(page).last().click();
  await expect(page).toHaveURL(/\/events\/match-detail\?s_id=\d+$/);
  await page.goBack();
  await expect(matches(page)).toHaveCount(12);

  await segment(page, '关于赛事').click();
  await expect(page.frameLocator('iframe').first().getByRole('heading', { name: '赛事日程' })).toBeVisible();
  await page.getByRole('button', { name: '进入赛事照片墙' }).click();
  await expect(page).toHaveURL(/\/events\/photos\?comp_id=301$/);
});

test('a failed page of matches hides the whole page until a retry', async ({ visit }) => {
  const page = await visit({ as: PLAYER, path: '/events/detail?tournamentId=301&tab=schedule' });
  await expect(matches(page)).toHaveCount(6);
  await loseRequest(page, MATCHES);
  await page.getByRole('button', { name: '查看更多赛程' }).click();
  await expect(page.getByText('网络请求失败')).toBeVisible();
  await expect(matches(page)).toHaveCount(0);
  await page.unroute(MATCHES);
  await page.getByRole('button', { name: '重试' }).click();
  await expect(matches(page)).toHaveCount(6);
});

test('a page without one of its dictionaries fails and can be repeated', async ({ visit }) => {
  const page = await visit({ as: PLAYER, path: '/policy-detail?id=27&type=pages' });
  await page.route(DICTS, (route) =>
    route.request().url().includes('category_type')
      ? route.fulfill({ json: { code: 0, msg: '字典维护中' } })
      : route.continue(),
  );
  await page.goto('/events/detail?tournamentId=302');
  await expect(page.getByText('字典维护中')).toBeVisible();
  await page.unroute(DICTS);
  await page.getByRole('button', { name: '重试' }).click();
  await expect(page.getByRole('heading', { name: '星火全民电竞节' })).toBeVisible();
});

test('the list of projects opens one of them', async ({ visit }) => {
  const page = await visit({ as: PLAYER, path: '/events/projects?tournamentId=302&comp_id=301' });
  await expect(page.getByText('6 个项目可查看')).toBeVisible();
  await page.getByRole('button', { name: '查看无畏契约 战队自由编组赛项目' }).click();
  await expect(page).toHaveURL(/\/events\/projects\/detail\?comp_id=302&category_id=3023$/);
});

test('a link to nothing says what is missing, and has a way back', async ({ visit }) => {
  const page = await visit({ as: PLAYER, path: '/policy-detail?id=27&type=pages' });
  for (const [path, text] of [
    ['/events/detail?tab=projects', '缺少赛事信息'],
    ['/events/projects', '缺少赛事信息'],
    ['/events/playback/detail', '比赛编号无效'],
    ['/events/my/team-edit', '缺少战队信息'],
    ['/events/registration-success', '缺少小队编号'],
    ['/events/registration-success?squadId=1&categoryId=3141', '未找到当前账号的小队报名'],
    ['/events/registration-success?squadId=1&categoryId=1', '该项目不支持平台战队报名'],
  ] as const) {
    await page.goto(path);
    await expect(page.getByText(text)).toBeVisible();
    await expect(page.getByRole('button', { name: '返回' })).toBeVisible();
  }
});

test('on an iPhone WeChat gets the share card of a tournament signed for the address that was opened first', async ({
  visit,
}) => {
  const page = await visit({ as: PLAYER, path: 'about:blank' });
  await page.addInitScript(() => {
    Object.defineProperty(navigator, 'userAgent', { value: 'iPhone MicroMessenger/8.0' });
    Object.assign(window, { wx: { config() {}, ready() {}, error() {} } });
  });
  await page.goto('/events?from=chat');
  const opened = page.url();
  const asked = page.waitForRequest('**/getApiTicketAction');
  await openInPlace(page, '/events/detail?comp_id=301');
  expect((await asked).postDataJSON()).toEqual({ url: opened });
});
