import type { Page, Request } from '@playwright/test';

import { PLAYER } from '../accounts.ts';
import { changeReply, holdReply, loseRequest, queryOf } from '../mishaps.ts';
import { button, scrollTo, shown } from '../page.ts';
import { expect, openInPlace, pull, test } from '../support.ts';

const MATCHES = '**/published-schedules?*';
const PHOTOS = '**/api/tournament/photos?*';

const matches = (page: Page) => page.getByRole('button', { name: /^查看比赛：/ });
const photos = (page: Page) => page.getByRole('button', { name: '查看赛事原图' });

async function search(page: Page, keyword: string) {
  await page.getByLabel('搜索队伍、选手').fill(keyword);
  await page.getByRole('button', { name: '搜索对战' }).click();
}

test('a match is found among all pages and opened', async ({ visit }) => {
  const page = await visit({ as: PLAYER, path: '/policy-detail?id=27&type=pages' });
  const thirdPage = { when: (request: Request) => queryOf(request).page === '3' };
  await changeReply(page, MATCHES, ({ data }) => (data.list[0].participants.a.name = '第三页'), thirdPage);
  await page.goto('/events/live');
  await expect(shown(page, /^进行中$/).first()).toBeVisible();
  await scrollTo(button(page, /第三页/), 600);

  await page.getByRole('button', { name: '回到顶部' }).click();
  await search(page, ' 山雀 ');
  await expect(matches(page).first()).toHaveAccessibleName(/山雀/);
  await matches(page).first().click();
  await expect(page).toHaveURL(/\/events\/match-detail\?s_id=\d+$/);
  await page.goBack();
  await expect(matches(page).first()).toHaveAccessibleName(/山雀/);
});

test('a link to one match takes the place of the list', async ({ visit }) => {
  const page = await visit({ as: PLAYER, path: '/events/list' });
  await expect(page.getByText('共 39 场赛事')).toBeVisible();
  await openInPlace(page, '/events/live?s_id=9060');
  await expect(page).toHaveURL(/\/events\/match-detail\?s_id=9060$/);
  await page.goBack();
  await expect(page).toHaveURL(/\/events\/list$/);
  await openInPlace(page, '/events/live?s_id=09060');
  await expect(matches(page).first()).toBeVisible();
});

test('a late answer to an older search changes nothing', async ({ visit }) => {
  const page = await visit({ as: PLAYER, path: '/events/live' });
  await expect(matches(page).first()).toBeVisible();
  const old = await holdReply(page, MATCHES, { when: (request) => queryOf(request).keyword === '柚子' });
  await search(page, '柚子');
  await search(page, '山雀');
  await expect(matches(page).first()).toHaveAccessibleName(/山雀/);
  await old.release();
  await expect(matches(page).first()).toHaveAccessibleName(/山雀/);
});

test('failed loads of matches are told and repeated', async ({ visit }) => {
  const page = await visit({ as: PLAYER, path: '/events/live' });
  await expect(matches(page).first()).toBeVisible();
  let requests = 0;
  await page.route(MATCHES, (route) => {
    requests += 1;
    return route.abort();
  });

  const failure = page.getByRole('alert').filter({ hasText: '网络请求失败' });
  await scrollTo(failure, 600);
  await scrollTo(page.getByRole('heading', { name: '火热进行中' }), -600);
  await scrollTo(failure, 600);
  expect(requests).toBe(1);
  await page.unroute(MATCHES);
  const repeated = page.waitForRequest(/page=2&/);
  await failure.getByRole('button', { name: '重试' }).click();
  await repeated;

  await page.getByRole('button', { name: '回到顶部' }).click();
  await loseRequest(page, MATCHES);
  await search(page, '山雀');
  await expect(page.getByText('网络请求失败')).toBeVisible();
  await expect(matches(page)).toHaveCount(0);
  await page.unroute(MATCHES);
  await page.getByRole('button', { name: '重试' }).click();
  await expect(matches(page).first()).toHaveAccessibleName(/山雀/);
});

test('a pull keeps the matches when it fails, and shows what is new when it succeeds', async ({ visit }) => {
  const page = await visit({ as: PLAYER, path: '/events/live' });
  await expect(matches(page).first()).toBeVisible();
  await loseRequest(page, MATCHES);
  await pull(page);
  const failure = page.getByRole('alert').filter({ hasText: '网络请求失败' }).first();
  await expect(failure).toBeInViewport();
  await expect(matches(page).first()).toBeInViewport();

  await page.unroute(MATCHES);
  await changeReply(page, MATCHES, (reply) => {
    const [first] = reply.data.list;
    const added = [1, 2, 3].map((s_id) => ({ ...first, s_id, participants: { a: { name: `新队${s_id}` } } }));
    reply.data.list.unshift(...added);
  });
  await failure.getByRole('button', { name: '重试' }).click();
  const newest = page.getByRole('button', { name: '查看比赛：新队1 对 待定' });
  await expect(newest).toBeVisible();
  await page.waitForTimeout(300);
  await expect(newest).toBeInViewport();
});

test('the photo wall opens each photo at its place, and asks again for a page that failed', async ({ visit }) => {
  const page = await visit({ as: PLAYER, path: '/events/photos?comp_id=&tournamentId=301' });
  await expect(page.getByText('共 45 张照片')).toBeVisible();
  // The third photo has no size, and so no tile.
  await photos(page).nth(2).click();
  await expect(page.getByText('4 / 20')).toBeVisible();
  await page.getByRole('button', { name: '关闭大图' }).last().click();

  await loseRequest(page, PHOTOS);
  await scrollTo(page.getByText('网络请求失败'), 600);
  await page.unroute(PHOTOS);
  await scrollTo(page.getByRole('heading', { name: '赛事照片墙' }), -600);
  await scrollTo(page.getByText('已加载全部照片'), 600);
});

test('without its tournament the photo wall stays empty until it is loaded again', async ({ visit }) => {
  const page = await visit({ as: PLAYER, path: '/events/photos' });
  await expect(page.getByText('照片墙不存在')).toBeVisible();
  await loseRequest(page, '**/api/tournament/detail?*');
  await page.goto('/events/photos?comp_id=301');
  await expect(page.getByText('网络请求失败')).toBeVisible();
  await expect(photos(page)).toHaveCount(0);
  await page.unroute('**/api/tournament/detail?*');
  await page.getByRole('button', { name: '重新加载' }).click();
  await expect(photos(page).first()).toBeVisible();
});
