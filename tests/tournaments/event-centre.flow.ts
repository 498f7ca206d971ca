import type { Page, Route } from '@playwright/test';

import { PLAYER } from '../accounts.ts';
import { loseRequest, pressTwice } from '../mishaps.ts';
import { expect, test } from '../support.ts';

const LIST = '**/api/v3/tournament/list?*';
const MATCHES = '**/api/v3/tournament/published-schedules?*';

const cards = (page: Page) => page.getByRole('button', { name: /^查看.+赛事详情$/ });
const more = (page: Page) => page.getByRole('button', { name: '查看更多赛事' });
const query = (route: Route) => Object.fromEntries(new URL(route.request().url()).searchParams);

test('the event centre leads to its tournaments and matches', async ({ visit }) => {
  const page = await visit({ as: PLAYER, path: '/events' });
  await expect(cards(page)).toHaveCount(10);
  await more(page).click();
  await expect(cards(page)).toHaveCount(20);

  await page.getByRole('button', { name: '名人堂功能更新中' }).click();
  await page.getByRole('button', { name: '知道了' }).click();
  await expect(page.getByText('名人堂功能正在更新中，敬请期待')).toBeHidden();

  await page
    .getByRole('button', { name: /^查看比赛：.+ 对 .+/ })
    .first()
    .click();
  await expect(page).toHaveURL(/\/events\/match-detail\?s_id=\d+$/);
  await page.goBack();
  await page
    .getByRole('button', { name: /^立即报名/ })
    .first()
    .dblclick();
  await expect(page).toHaveURL(/\/events\/detail\?tournamentId=\d+&tab=projects$/);
  await page.goBack();
  await expect(page).toHaveURL(/\/events$/);
  await pressTwice(page.getByRole('tab', { name: '回放' }));
  await expect(page).toHaveURL(/\/events\/playback$/);
  await page.goBack();
  await expect(page).toHaveURL(/\/events$/);
  await page.getByRole('button', { name: '返回' }).click();
  await expect(page).toHaveURL(/\/home$/);
});

test('hot tournaments take turns, also after a swipe', async ({ visit }) => {
  const page = await visit({ as: PLAYER, path: '/events' });
  const slides = page.getByRole('button', { name: /^进入.+报名页$/ });
  await slides.last().scrollIntoViewIfNeeded();
  // Had the swipe gone unnoticed, the first would come only after all the others.
  await expect(slides.first()).toBeInViewport({ ratio: 0.9 });
  await expect(slides.nth(1)).toBeInViewport({ ratio: 0.9 });
});

test('one half of the event centre stands without the other, and one retry brings back both', async ({ visit }) => {
  const page = await visit({ as: PLAYER, path: '/policy-detail?id=27&type=pages' });
  const matches = page.getByRole('button', { name: /^查看比赛：/ });
  await loseRequest(page, LIST);
  await page.goto('/events');
  await expect(matches).toHaveCount(3);
  await expect(page.getByText('暂无轮播')).toBeVisible();

  await loseRequest(page, MATCHES);
  await page.reload();
  await expect(page.getByText('网络请求失败')).toHaveCount(2);
  await page.unroute(LIST);
  await page.unroute(MATCHES);
  await page.getByRole('button', { name: '重试' }).click();
  await expect(cards(page)).toHaveCount(10);
  await expect(page.getByRole('button', { name: /^进入.+报名页$/ })).toHaveCount(10);
  await expect(matches).toHaveCount(3);

  await loseRequest(page, MATCHES);
  await page.reload();
  await expect(page.getByText('网络请求失败')).toBeVisible();
  await expect(cards(page)).toHaveCount(10);
});

test('in teen mode the event centre has no way back', async ({ visit }) => {
  const page = await visit({ as: PLAYER, path: '/events', keep: { is_qsn: '1' } });
  await expect(cards(page)).toHaveCount(10);
  await expect(page.getByRole('button', { name: '返回' })).toBeHidden();
});

test('a tab of the events ends the search, and a late answer changes nothing', async ({ visit }) => {
  const page = await visit({ as: PLAYER, path: '/events/matches' });
  await expect(cards(page).first()).toBeVisible();
  const asked: unknown[] = [];
  let answerSearch = () => {};
  const released = new Promise<void>((done) => (answerSearch = done));
  await page.route(LIST, async (route) => {
    asked.push(query(route));
    if (query(route).keyword) await released;
    await route.continue().catch(() => {});
  });

  const field = page.getByPlaceholder('搜索赛事');
  await field.fill(' 水友赛 ');
  await field.press('Enter');
  await expect(page.getByText('赛事列表加载中')).toBeVisible();
  await page.getByRole('tab', { name: '已结束' }).click();
  await expect(field).toHaveValue('');
  await expect(cards(page).first()).toBeVisible();
  const shown = await cards(page).first().getAttribute('aria-label');
  answerSearch();
  await page.getByRole('tab', { name: '已结束' }).click();
  await page.waitForTimeout(300);
  await expect(cards(page).first()).toHaveAccessibleName(shown!);
  expect(asked).toEqual([
    { page: '1', limit: '10', keyword: '水友赛' },
    { page: '1', limit: '10', event_status: 'ended' },
  ]);
});

test('a further page that fails takes the place of the events until a retry', async ({ visit }) => {
  const page = await visit({ as: PLAYER, path: '/events/matches' });
  await expect(more(page)).toBeVisible();
  await loseRequest(page, LIST);
  await more(page).click();
  await expect(page.getByText('网络请求失败')).toBeVisible();
  await expect(cards(page)).toHaveCount(0);
  await page.unroute(LIST);
  await page.getByRole('button', { name: '重试' }).click();
  await expect(cards(page).first()).toBeVisible();
});
