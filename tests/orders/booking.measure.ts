/*
 * Counts the calls that the settlement still makes once its first two replies are let through.
 */
import { PLAYER } from '../accounts.ts';
import { linger, report } from '../measure.ts';
import { holdReply, watchRequests } from '../mishaps.ts';
import { expect, test } from '../support.ts';

test('the settlement after one round trip', async ({ visit }) => {
  const page = await visit({ as: PLAYER, path: '/home/order?id=10002&gameId=101' });
  const order = page.getByRole('button', { name: '立即下单' });
  await expect(order).toBeVisible();
  await linger(page);

  // Both are asked for before either has answered.
  const first = await holdReply(page, '**/api/games/good_show*');
  await order.click();
  await expect.poll(() => first.requests.length).toBe(2);
  // Counting starts while both replies are held, so it leaves out those two calls and catches
  // whatever their answers set off.
  const later = await watchRequests(page, '**/api/games/**');
  first.release();
  // The enabled button marks the end of the count.
  await expect(page.getByRole('button', { name: /立即支付/ })).toBeEnabled();
  report('calls after the first replies', later.length, 0);
});
