/*
 * Reports how many guild cards are mounted for a list of 1,000: at first, under an open chat and
 * after going back.
 */
import { PLAYER } from '../accounts.ts';
import { reportMountedRows, wheel } from '../measure.ts';
import { changeReply } from '../mishaps.ts';
import { expect, test } from '../support.ts';

test('1,000 guilds', async ({ visit }) => {
  const page = await visit({ as: PLAYER, path: 'about:blank' });
  await changeReply(page, '**/gonghuilist', ({ data }) => {
    const guilds = data.data;
    // The sample guilds are repeated in turn, with ids from 1 to 1000 so that no two are the same.
    data.data = Array.from({ length: 1000 }, (_, place) => ({ ...guilds[place % guilds.length], id: place + 1 }));
    data.last_page = 1;
  });
  await page.goto('/home/guild');
  // Under a chat the cards may be hidden, and a search by role passes over hidden elements unless
  // told otherwise.
  const contacts = (includeHidden = false) => page.getByRole('button', { name: '联系公会会长', includeHidden });
  await reportMountedRows('cards mounted', contacts());
  await wheel(page);

  await contacts().first().click();
  await expect(page.getByPlaceholder('输入新消息')).toBeVisible();
  await reportMountedRows('cards mounted under a chat', contacts(true));
  await page.goBack();
  await reportMountedRows('cards mounted after it', contacts());
});
