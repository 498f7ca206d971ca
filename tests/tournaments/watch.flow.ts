import type { Page } from '@playwright/test';

import { PLAYER } from '../accounts.ts';
import { holdReply, loseRequest, queryOf } from '../mishaps.ts';
import { button, scrollTo } from '../page.ts';
import { expect, test } from '../support.ts';

const REPLAYS = '**/api/v3/tournament/published-replays?*';
const FILE = '**/match.mp4';

const rows = (page: Page) => page.getByRole('button', { name: /\d\d:\d\d\s+·/ });
const isPaused = (page: Page) => page.locator('video').evaluate((video: HTMLVideoElement) => video.paused);

async function play(page: Page) {
  await page.getByRole('button', { name: '观看本场比赛回放' }).click();
  await page.locator('video').evaluate((video: HTMLVideoElement) => video.play());
}

test('a replay is found, played, and paused when nobody looks', async ({ visit }) => {
  const page = await visit({ as: PLAYER, path: '/events/playback' });
  await page.getByLabel('搜索赛事回放').fill(' 沈知夏 ');
  await page.getByLabel('搜索赛事回放').press('Enter');
  await expect(rows(page).first()).toContainText('沈知夏');
  await rows(page).first().click();
  await expect(page).toHaveURL(/match-detail\?s_id=\d+&section=replay$/);

  await play(page);
  expect(await isPaused(page)).toBe(false);
  await page.getByRole('button', { name: /^查看所属赛事/ }).click();
  await expect.poll(() => isPaused(page)).toBe(true);
  await page.goBack();
  expect(await isPaused(page)).toBe(true);

  await page.locator('video').evaluate((video: HTMLVideoElement) => video.play());
  await page.evaluate(() => {
    Object.defineProperty(document, 'visibilityState', { value: 'hidden' });
    document.dispatchEvent(new Event('visibilitychange'));
  });
  await expect.poll(() => isPaused(page)).toBe(true);
});

test('a link to a replay leads to its match, where one that fails can be loaded again', async ({ visit }) => {
  const page = await visit({ as: PLAYER, path: '/events/playback/detail?s_id=012' });
  await expect(page.getByText('比赛编号无效')).toBeVisible();
  await loseRequest(page, FILE);
  await page.goto('/events/playback/detail?s_id=9001&s_id=9002');
  await page.getByRole('button', { name: '观看本场比赛回放' }).click();
  await expect(page.getByText('回放暂时无法播放')).toBeVisible();
  await page.unroute(FILE);
  await page.getByRole('button', { name: '重新加载' }).click();
  await expect.poll(() => page.locator('video').evaluate((video: HTMLVideoElement) => video.readyState)).toBe(4);
});

test('a search shows only its own replays, also when an older page comes late', async ({ visit }) => {
  const page = await visit({ as: PLAYER, path: '/policy-detail?id=27&type=pages' });
  const old = await holdReply(page, REPLAYS, {
    when: (request) => queryOf(request).sort === 'latest' && queryOf(request).page === '2',
  });
  await page.goto('/events/playback');
  await expect(rows(page).first()).toBeVisible();
  await scrollTo(page.getByText('加载更多'), 2000);
  await page.getByRole('button', { name: '回到顶部' }).click();
  await page.getByLabel('搜索赛事回放').fill('柚子汽水');
  await page.getByRole('button', { name: '搜索', exact: true }).click();
  await expect(page.getByText('没有更多数据了')).toBeAttached();
  const found = await rows(page).allTextContents();
  await old.release();
  expect(await rows(page).allTextContents()).toEqual(found);
  expect(found.every((text) => text.includes('柚子汽水'))).toBe(true);
});

test('both lists of replays fail by themselves, and a further page waits for its button', async ({ visit }) => {
  const page = await visit({ as: PLAYER, path: '/policy-detail?id=27&type=pages' });
  let asked = 0;
  await page.route(REPLAYS, (route) => {
    const query = new URL(route.request().url()).searchParams;
    const isFurther = query.get('page') === '2';
    if (isFurther) asked += 1;
    return isFurther || query.get('is_hot') ? route.abort() : route.continue();
  });
  await page.goto('/events/playback');
  await expect(page.getByRole('button', { name: '重新加载热门回放' })).toBeVisible();
  await expect(rows(page).first()).toBeVisible();
  await scrollTo(button(page, '重新加载'), 600);
  await scrollTo(page.getByRole('heading', { name: '赛事回放' }), -600);
  await scrollTo(button(page, '重新加载'), 600);
  expect(asked).toBe(1);
  await page.unroute(REPLAYS);
  await button(page, '重新加载').click();
  await expect(page.getByRole('alert')).toBeHidden();
  await page.getByRole('button', { name: '回到顶部' }).click();
  await page.getByRole('button', { name: '重新加载热门回放' }).click();
  await expect(page.getByText('热门回放', { exact: true })).toBeVisible();
});
