import { PLAYER } from '../accounts.ts';
import { reportMountedRows, wheel } from '../measure.ts';
import { changeReply } from '../mishaps.ts';
import { test } from '../support.ts';

const data = Array.from({ length: 1000 }, (_, id) => ({ id, description: '千里挑一', money: 5 }));

test('1,000 rows of the coin log', async ({ visit }) => {
  const page = await visit({ as: PLAYER });
  await changeReply(page, '**/api/user/gifmoney_log', (reply) => (reply.data = { data }));
  await page.goto('/me/invite-recharge-rewards');
  await reportMountedRows('rows mounted', page.getByText('千里挑一'));
  await wheel(page);
  await reportMountedRows('rows mounted after 60 wheel steps', page.getByText('千里挑一'));
});
