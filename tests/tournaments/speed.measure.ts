import { PLAYER } from '../accounts.ts';
import { linger, report, reportLongestTask, reportMountedRows, timeToShow, wheel } from '../measure.ts';
import { expect, test } from '../support.ts';
import { serveLongList } from './long-list.ts';

for (const [title, text] of Object.entries({ 'tap to screen': '赛事详情', 'tap to screen with data': '赛事介绍' })) {
  test(title, async ({ visit }) => {
    const page = await visit({ as: PLAYER, path: '/events/list' });
    const card = page.getByRole('button', { name: /^查看.+赛事详情$/ }).first();
    await expect(card).toBeVisible();
    await linger(page);
    report('a tournament', await timeToShow(card, text), 100, 'ms');
  });
}

test('1,000 tournaments', async ({ visit }) => {
  const page = await visit({ as: PLAYER });
  await serveLongList(page);
  await page.goto('/events/list');
  const cards = page.getByRole('button', { name: /^查看第\d+场赛事详情$/, includeHidden: true });
  await reportMountedRows('rows mounted', cards);
  await linger(page);

  await reportLongestTask('longest task in 60 wheel steps', page, () => wheel(page));
  await expect(page.getByRole('button', { name: '查看第0场赛事详情' })).toBeHidden();
  await reportMountedRows('rows mounted after them', cards);
});
