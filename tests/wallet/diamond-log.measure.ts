import { PLAYER } from '../accounts.ts';
import { linger, reportLongestTask, reportMountedRows, wheel } from '../measure.ts';
import { changeReply } from '../mishaps.ts';
import { test } from '../support.ts';

test('1,000 lines of the diamond log', async ({ visit }) => {
  const page = await visit({ as: PLAYER });
  await changeReply(page, '**/api/user/money_log', ({ data }) => {
    data.data = Array.from({ length: 1000 }, (_, id) => ({ ...data.data[0], id }));
  });
  await page.goto('/home/diamond-detail');
  const rows = page.getByText(/^发生时间：/);
  await reportMountedRows('rows mounted', rows);
  await linger(page);
  await reportLongestTask('longest task in 60 wheel steps', page, () => wheel(page));
  await reportMountedRows('rows mounted after them', rows);
});
