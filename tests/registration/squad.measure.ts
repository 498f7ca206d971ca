import { PLAYER } from '../accounts.ts';
import { linger, report, timeToShow } from '../measure.ts';
import { expect, test } from '../support.ts';

test('squad signup at 300 ms a reply', async ({ visit }) => {
  // The captain's rejected squad: the page is whole only with the team's members and the balance.
  const page = await visit({ as: PLAYER, path: '/events/projects/detail?comp_id=306&category_id=3061' });
  const signUp = page.getByRole('button', { name: '立即报名' });
  await expect(signUp).toBeVisible();
  await linger(page);
  await page.route('**/api/**', (route) => void setTimeout(() => route.continue(), 300));
  report('tap to the whole page', await timeToShow(signUp, '8888 钻石'), 1000, 'ms');
});
