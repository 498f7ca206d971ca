import type { Page } from '@playwright/test';

import { COMPANION, PLAYER } from '../accounts.ts';
import { holdReply, refuse } from '../mishaps.ts';
import { button, press, signIn, tab } from '../page.ts';
import { expect, openInPlace, test } from '../support.ts';
import { applyForRoom } from './deeds.ts';

const ROOM = 102;

async function stepIn(page: Page) {
  await expect(tab(page, '娱乐')).toBeVisible();
  await openInPlace(page, `/voice-room?id=${ROOM}`);
  await expect(button(page, '打开礼物面板')).toBeVisible();
}

test('a login from within a room ends it, and the next account enters anew', async ({ visit, service }) => {
  const { people, voiceRooms, smsCodes } = service.world;
  const page = await visit({ as: COMPANION, path: '/voice' });
  await refuse(page, '**/detail', '请先登录', { times: 1 });
  await expect(tab(page, '娱乐')).toBeVisible();
  await openInPlace(page, `/voice-room?id=${ROOM}`);
  await button(page, '去登录').click();
  await signIn(page, smsCodes, PLAYER);
  await expect(button(page, '选择普通麦位上麦')).toBeVisible();
  expect(voiceRooms.find(ROOM).members.has(people.byMobile(PLAYER)!)).toBe(true);
  await expect(page.locator('[aria-label=打开礼物面板]')).toHaveCount(1);
});

test('an application that is on its way is handed in once, and for nobody else', async ({ visit, service }) => {
  const { voiceRooms, smsCodes } = service.world;
  const rooms = voiceRooms.all().length;
  const page = await visit({ as: PLAYER, path: '/voice/create' });
  const upload = await holdReply(page, '**/up_img');
  await applyForRoom(page);
  await expect.poll(() => upload.requests.length).toBe(1);

  await button(page, '返回').click();
  await expect(tab(page, '首页')).toBeVisible();
  await openInPlace(page, '/voice/create');
  await expect(button(page, '提交中')).toBeDisabled();
  await openInPlace(page, '/me/settings');
  await press(page, '退出登录', '退出');
  await signIn(page, smsCodes, '13900001003');
  await expect(tab(page, '首页')).toBeVisible();
  const uploaded = page.waitForResponse('**/up_img');
  upload.release();
  await uploaded;
  await openInPlace(page, '/voice/create');
  await expect(button(page, '立即创建')).toBeEnabled();
  expect(voiceRooms.all()).toHaveLength(rooms);
});

test("a room doesn't hold up the reload after another tab has changed the account", async ({ visit }) => {
  const page = await visit({ as: COMPANION, path: '/voice' });
  await stepIn(page);
  // A browser only asks on a page that has been touched.
  await button(page, '聊一聊').click();
  const questions: string[] = [];
  page.on('dialog', (dialog) => {
    questions.push(dialog.type());
    void dialog.accept();
  });
  const other = await page.context().newPage();
  await other.route('**/blank', (route) => route.fulfill({ contentType: 'text/html', body: '' }));
  await other.goto(new URL('/blank', page.url()).href);
  // The room has closed by the time that the page comes, and has taken its step back.
  await page.route('**/voice-room?*', async (route) => {
    await expect(button(page, '打开礼物面板')).toBeHidden();
    await route.continue();
  });
  const reloaded = page.waitForEvent('load');
  await other.evaluate(() => localStorage.removeItem('talvo_session'));
  await reloaded;
  expect(questions).toEqual([]);
});

test('a jump back past a covered room leaves it', async ({ visit, service }) => {
  const { people, voiceRooms } = service.world;
  const me = people.byMobile(COMPANION)!;
  const page = await visit({ as: COMPANION, path: '/voice' });
  await button(page, '进入星野的晚安电台').click();
  await button(page, '查看房主资料').click();
  await button(page, '私聊').click();
  await expect(page.getByRole('textbox')).toBeVisible();
  expect(voiceRooms.find(103).members.has(me)).toBe(true);
  await page.evaluate(() => history.go(-2));
  await expect(tab(page, '娱乐')).toBeVisible();
  await expect.poll(() => voiceRooms.find(103).members.has(me)).toBe(false);
});

test('the lines follow a burst, and wait for a reader who has scrolled up', async ({ visit, service }) => {
  const { people, live } = service.world;
  const page = await visit({ as: COMPANION, path: '/voice' });
  await stepIn(page);
  let said = 0;
  function say(count: number) {
    for (const last = said + count; said < last;) {
      said += 1;
      const line = { room_id: ROOM, id: `said-${said}`, content: `第 ${said} 句`, created_at: 2e9 + said };
      live.tell([people.byMobile(COMPANION)!.id], 'voice.room.message.created', line);
    }
  }
  const pill = button(page, '查看新消息');

  say(40);
  await expect(page.getByText('第 40 句')).toBeInViewport();
  await expect(pill).toBeHidden();
  await page.getByText('第 40 句').hover();
  // In steps, like a hand: a single one can meet the list's own move, and passes for it.
  for (let step = 0; step < 3; step++) {
    await page.mouse.wheel(0, -200);
    await page.waitForTimeout(150);
  }
  await expect(page.getByText('第 40 句')).not.toBeInViewport();
  say(30);
  await expect(pill).toBeVisible();
  await pill.click();
  await expect(page.getByText('第 70 句')).toBeInViewport();
  say(1);
  await expect(page.getByText('第 71 句')).toBeInViewport();

  // A lively room: never many lines at once, but more before the list has reached the last.
  for (let round = 0; round < 10; round++) {
    say(3);
    await page.waitForFunction((line) => document.body.innerText.includes(line), `第 ${said - 2} 句`);
  }
  await expect(page.getByText(`第 ${said} 句`)).toBeInViewport();
  await expect(pill).toBeHidden();
});
