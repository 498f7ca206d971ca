import { PLAYER } from '../accounts.ts';
import { pressTwice, queryOf, refuse, watchRequests } from '../mishaps.ts';
import { expect, openInPlace, test } from '../support.ts';

const HONORS = '**/api/v4/platform-team/honors?*';

test('honours come page by page, and a failure stands only until the next success', async ({ visit }) => {
  const page = await visit({ as: PLAYER, path: '/teams/honors?teamId=3101' });
  const honors = page.getByText(/^\d{4}\.\d\d\.\d\d确认$/).filter({ visible: true });
  const more = page.getByRole('button', { name: '查看更多荣誉' });
  await expect(honors).toHaveCount(10);

  await refuse(page, HONORS, '荣誉室在打扫', { times: 1 });
  const asked = await watchRequests(page, HONORS);
  await more.click();
  await expect(page.getByText('荣誉室在打扫')).toBeInViewport();
  await expect(honors).toHaveCount(10);
  await pressTwice(more);
  await expect(honors).toHaveCount(20);
  await expect(page.getByText('荣誉室在打扫')).toBeHidden();
  await more.click();
  await expect(honors).toHaveCount(26);
  await expect(more).toBeHidden();

  await openInPlace(page, '/teams/honors?teamId=1.5');
  await expect(page.getByText('战队参数缺失')).toBeVisible();
  await expect(honors).toHaveCount(0);
  expect(asked.map((request) => queryOf(request).page)).toEqual(['2', '2', '3']);

  await openInPlace(page, '/teams/honors?teamId=3105');
  await expect(page.getByText('已解散战队历史')).toBeVisible();
});
