import { PLAYER } from '../accounts.ts';
import { linger, reportLongestTask, reportMountedRows } from '../measure.ts';
import { expect, test } from '../support.ts';

test('a team of 100 members', async ({ visit }) => {
  const page = await visit({ as: PLAYER, path: '/teams' });
  // A search by role runs in the page, and would be measured along.
  const team = page.getByText('百人大队');
  await expect(team).toBeVisible();
  await linger(page);

  const members = page.getByText(/^Talvo号 /);
  await reportLongestTask('longest task in opening it', page, async () => {
    await team.click();
    await expect(members.first()).toBeVisible();
  });
  await reportMountedRows('member rows mounted', members);
});
