import { PLAYER } from '../accounts.ts';
import { workOf } from '../measure.ts';
import { changeReply } from '../mishaps.ts';
import { expect, openInPlace, test } from '../support.ts';
import { BUDGET, loginDownloads } from './first-screen.ts';

test.use({ savesData: false });

test('the first screen needs few scripts and little else', async ({ visit }) => {
  const { scripts, scriptsKb, allKb } = await loginDownloads(await visit({ path: '/login' }));
  expect(scripts, 'each further one is a wait in front of an empty window').toHaveLength(BUDGET.scripts);
  expect(scriptsKb).toBeLessThan(BUDGET.scriptsKb);
  expect(allKb).toBeLessThan(BUDGET.allKb);
});

test('the next screen of an area is there before it is opened', async ({ visit }) => {
  const page = await visit({ as: PLAYER, path: '/events/list' });
  await page.waitForFunction(() =>
    performance.getEntriesByType('resource').some(({ name }) => /match-detail-\w+\.js$/.test(name)),
  );
  await page.waitForLoadState('networkidle');
  await page.route('**/*.js', (route) => route.abort());
  await page
    .getByRole('button', { name: /^查看.+赛事详情$/ })
    .first()
    .click();
  await expect(page.getByRole('tab', { name: '赛事介绍' })).toBeVisible();
});

test('long names are fitted together, not one by one', async ({ visit }) => {
  const page = await visit({ as: PLAYER, path: '/me/settings' });
  await changeReply(page, '**/published-schedules?*', ({ data }) => {
    const [match] = data.list;
    for (const side of ['a', 'b']) match.participants[side].name = 'Northern Lights 北极光电竞学院';
    data.list = Array(100).fill(match);
  });
  const { layouts } = await workOf(page, async () => {
    await openInPlace(page, '/events/detail?comp_id=301&tab=schedule');
    await expect(page.getByText(/^Northern Lights/)).toHaveCount(200);
  });
  expect(layouts, 'each lays out the whole page').toBeLessThan(100);
});
