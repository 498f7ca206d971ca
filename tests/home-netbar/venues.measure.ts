import { PLAYER } from '../accounts.ts';
import { linger, reportLongestTask, reportMountedRows } from '../measure.ts';
import { changeReply } from '../mishaps.ts';
import { expect, test } from '../support.ts';
import { VENUES, searchField, switchTo, venueRows } from './home.ts';

test('a search in 200 venues', async ({ visit }) => {
  const page = await visit({ as: PLAYER, path: '/home' });
  await changeReply(page, VENUES, ({ data }) => {
    const { items } = data;
    data.items = Array.from({ length: 200 }, (_, id) => ({ ...items[id % items.length], id, venue_no: `B${id}` }));
    data.total = 200;
  });
  await switchTo(page, '网吧');
  await reportMountedRows('rows mounted', venueRows(page));
  await linger(page);

  await reportLongestTask('longest task while typing and deleting', page, async () => {
    await searchField(page).pressSequentially('b199', { delay: 150 });
    await expect(venueRows(page)).toHaveCount(1);
    for (let letter = 0; letter < 3; letter++) await searchField(page).press('Backspace', { delay: 150 });
  });
  await reportMountedRows('rows mounted with 200 found', venueRows(page));
});
