import { PLAYER } from '../accounts.ts';
import { linger, reportLongestTask } from '../measure.ts';
import { button } from '../page.ts';
import { expect, test } from '../support.ts';
import { VENUE } from './home.ts';

test('a draw over 50 prizes', async ({ visit, service }) => {
  const pool = service.world.lottery.poolOf(service.world.venues.find(7));
  pool.prizes = Array.from({ length: 50 }, (_, id) => ({ ...pool.prizes[id % 6]!, id: id + 1, chance: 200 }));
  const page = await visit({ as: PLAYER, path: VENUE });
  await button(page, /^立即抽奖/).scrollIntoViewIfNeeded();
  await linger(page);

  // A search by role runs in the page, and would be measured along.
  await reportLongestTask('longest task', page, async () => {
    await page.getByText('立即抽奖').click();
    await page.getByText('确认抽奖').click();
    await page.waitForResponse('**/api/v1/netbar/points?*');
    await linger(page);
  });
  await expect(button(page, '查看我的奖品')).toBeEnabled();
});
