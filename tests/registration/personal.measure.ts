import { PLAYER } from '../accounts.ts';
import { linger, report, timeToShow } from '../measure.ts';
import { expect, test } from '../support.ts';

test('personal signup at 300 ms a reply', async ({ visit }) => {
  const page = await visit({ as: PLAYER, path: '/events/projects/detail?comp_id=339&category_id=3391' });
  const signUp = page.getByRole('button', { name: '立即报名' });
  await expect(signUp).toBeVisible();
  await linger(page);
  await page.route('**/api/**', (route) => void setTimeout(() => route.continue(), 300));
  report('tap to the whole page', await timeToShow(signUp, '预计扣后余额'), 1000, 'ms');
});
