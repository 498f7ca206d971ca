import { PLAYER } from '../accounts.ts';
import { linger, reportLongestTask, reportMountedRows, wheel } from '../measure.ts';
import { changeReply } from '../mishaps.ts';
import { expect, test } from '../support.ts';

// The code that follows in the background would be measured along.
test.use({ savesData: true });

test('the glow of the companions’ button', async ({ visit }) => {
  const page = await visit({ as: PLAYER });
  await changeReply(page, '**/api/four/GetUser_mine', ({ data }) => (data.goods_id = 1));
  await page.goto('/me');
  await expect(page.getByRole('button', { name: '打开陪陪中心' })).toBeVisible();
  await linger(page);
  await reportLongestTask('longest task in one turn', page, () => page.waitForTimeout(3400));
});

test('1,000 rows of experience', async ({ visit }) => {
  const page = await visit({ as: PLAYER });
  const data = Array.from({ length: 1000 }, (_, id) => ({ id, exp: 10, created_at_text: '昨天 20:00' }));
  await changeReply(page, '**/api/user/experience-log', (reply) => (reply.data = { data }));
  await page.goto('/me/experience-log');
  await reportMountedRows('rows mounted', page.getByText('经验奖励'));
  await wheel(page);
  await reportMountedRows('rows mounted after 60 wheel steps', page.getByText('经验奖励'));
});
