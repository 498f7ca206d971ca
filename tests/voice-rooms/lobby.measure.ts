import { PLAYER } from '../accounts.ts';
import { linger, report, reportLongestTask, reportMountedRows, wheel } from '../measure.ts';
import { changeReply } from '../mishaps.ts';
import { expect, test } from '../support.ts';
import { ROOMS, roomCards } from './lobby.ts';

test('1,000 rooms on the tab', async ({ visit }) => {
  const page = await visit({ as: PLAYER, path: 'about:blank' });
  await changeReply(page, ROOMS, ({ data }) => {
    const rooms = data.data;
    data.data = Array.from({ length: 1000 }, (_, n) => ({
      ...rooms[n % rooms.length],
      id: 1000 + n,
      title: `房间${n}`,
    }));
    // One far down the list is a room that the service knows.
    data.data[300].id = rooms[1].id;
    data.last_page = 1;
  });
  await page.goto('/voice');
  await reportMountedRows('cards mounted', roomCards(page));
  await linger(page);
  await reportLongestTask('longest task in 50 wheel steps', page, () => wheel(page, 50));

  const card = page.getByRole('button', { name: '进入房间300' });
  await expect(async () => {
    await wheel(page, 1, 200);
    await expect(card).toBeInViewport({ ratio: 1, timeout: 100 });
  }).toPass({ intervals: [0] });
  const before = (await card.boundingBox())!;
  await card.click();
  await expect(page.getByText('北岛来信').filter({ visible: true }).first()).toBeVisible();
  await expect(card).toBeHidden();
  await reportMountedRows('cards mounted under a room', roomCards(page, true));

  await page.getByRole('button', { name: '打开房间操作菜单' }).click();
  await page.getByRole('button', { name: '离开房间' }).click();
  await expect(card).toBeVisible();
  await reportMountedRows('cards mounted after it', roomCards(page));
  report('distance from the place before', Math.abs((await card.boundingBox())!.y - before.y), 1, 'px');
});
