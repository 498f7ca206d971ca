import { PLAYER } from '../accounts.ts';
import { holdReply, loseRequest, queryOf } from '../mishaps.ts';
import { shown } from '../page.ts';
import { expect, test } from '../support.ts';

const LIST = '**/api/v3/tournament/list?*';

test('a tournament is found by its name and opened', async ({ visit }) => {
  const page = await visit({ as: PLAYER, path: '/events/list' });
  const cards = page.getByRole('button', { name: /^查看.+赛事详情$/ });
  await expect(page.getByText('共 39 场赛事')).toBeVisible();

  await page.getByRole('button', { name: '加载更多赛事' }).click();
  await expect(page.getByRole('button', { name: '加载更多赛事' })).toBeEnabled();

  await page.getByLabel('搜索赛事名称').fill(' 水友赛 ');
  await page.getByLabel('搜索赛事名称').press('Enter');
  await expect(cards.first()).toHaveAccessibleName(/水友赛/);
  await page.getByRole('tab', { name: '已结束' }).click();
  await expect(page.getByText(/^(暂无符合条件的赛事|共 \d+ 场赛事)$/).first()).toBeVisible();
  await page.getByRole('tab', { name: '全部赛事' }).click();
  await cards.first().click();
  await expect(page).toHaveURL(/\/events\/detail\?tournamentId=\d+$/);
  await page.goBack();
  await expect(cards.first()).toHaveAccessibleName(/水友赛/);
});

test('a late answer to an older search changes nothing', async ({ visit }) => {
  const page = await visit({ as: PLAYER, path: '/events/list' });
  await expect(page.getByText('共 39 场赛事')).toBeVisible();
  const old = await holdReply(page, LIST, { when: (request) => queryOf(request).event_status === 'ended' });
  await page.getByRole('tab', { name: '已结束' }).click();
  await expect(shown(page, '赛事加载中')).toBeVisible();
  await page.getByRole('tab', { name: '报名中' }).click();
  const total = page.getByText(/^共 \d+ 场赛事$/);
  const told = await total.textContent();
  await old.release();
  await expect(total).toHaveText(told!);
});

test('a failed load says so and can be repeated, with rows on show too', async ({ visit }) => {
  const page = await visit({ as: PLAYER, path: '/policy-detail?id=27&type=pages' });
  await loseRequest(page, LIST);
  await page.goto('/events/list');
  await expect(page.getByText('网络请求失败')).toBeVisible();
  await page.unroute(LIST);
  await page.getByRole('button', { name: '重新加载' }).click();
  await expect(page.getByText('共 39 场赛事')).toBeVisible();

  await loseRequest(page, LIST);
  await page.getByRole('button', { name: '搜索赛事', exact: true }).click();
  await expect(page.getByRole('alert')).toContainText('网络请求失败');
  await expect(page.getByRole('button', { name: /^查看.+赛事详情$/ }).first()).toBeVisible();
});
