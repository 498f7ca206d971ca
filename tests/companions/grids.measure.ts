import { PLAYER } from '../accounts.ts';
import { linger, report, reportLongestTask, reportMountedRows, wheel } from '../measure.ts';
import { changeReply } from '../mishaps.ts';
import { button } from '../page.ts';
import { expect, test } from '../support.ts';
import { FIRST_GAME, LIST, cards } from './companions.ts';

for (const path of [FIRST_GAME, '/home/training']) {
  test(`1,000 companions at ${path.split('?')[0]}`, async ({ visit }) => {
    const page = await visit({ as: PLAYER, path: 'about:blank' });
    let clips = 0;
    page.on('request', (request) => (clips += Number(request.url().includes('/sounds/'))));
    await changeReply(page, LIST, ({ data }) => {
      const records = data.data;
      data.data = Array.from({ length: 1000 }, (_, id) => ({ ...records[id % records.length], id: id + 1 }));
      data.last_page = 1;
    });
    await page.goto(path);
    await reportMountedRows('cards mounted', cards(page));
    await linger(page);
    await reportLongestTask('longest task in 60 wheel steps', page, () => wheel(page));

    await page.mouse.click(100, 400);
    await expect(button(page, '私聊')).toBeVisible();
    await reportMountedRows('cards mounted under a profile', cards(page, true));
    await page.goBack();
    await reportMountedRows('cards mounted after it', cards(page));
    report('clips loaded without a press', clips, 0);
  });
}
