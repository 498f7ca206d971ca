import { PLAYER } from '../accounts.ts';
import { reportLongestTask, reportMountedRows } from '../measure.ts';
import { expect, test } from '../support.ts';

const ROOM = 102;

test('a busy room', async ({ visit, service }) => {
  const { people, live } = service.world;
  const page = await visit({ as: PLAYER, path: `/voice-room?id=${ROOM}` });
  await expect(page.getByRole('button', { name: '聊一聊' })).toBeVisible();

  let said = 0;
  function say() {
    said += 1;
    const sender = { uid: 900 + (said % 30), nickname: `听众${said % 30}`, lv: 3 };
    const line = { room_id: ROOM, id: `busy-${said}`, sender, content: `第 ${said} 句`, created_at: 2e9 + said };
    live.tell([people.byMobile(PLAYER)!.id], 'voice.room.message.created', line);
  }

  while (said < 5000) say();
  await expect(page.getByText('第 5000 句')).toBeInViewport();
  await reportLongestTask('longest task, 5,000 lines held and 20 more a second', page, async () => {
    for (let line = 0; line < 100; line++) {
      say();
      await page.waitForTimeout(50);
    }
  });
  await expect(page.getByText('第 5100 句')).toBeInViewport();
  await reportMountedRows('lines mounted', page.getByText(/^第 \d+ 句$/));
});
