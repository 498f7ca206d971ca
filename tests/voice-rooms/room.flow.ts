import type { Page, WebSocketRoute } from '@playwright/test';

import { showRoom } from '../../service/voice-rooms/records.ts';
import { COMPANION, PLAYER } from '../accounts.ts';
import { pressTwice, watchRequests } from '../mishaps.ts';
import { button, hear } from '../page.ts';
import { expect, openInPlace, test } from '../support.ts';

/** The player is an admin there. */
const TAVERN = 102;
/** The player is a host there, and three wait for the boss seat. */
const FULL_STAGE = 101;

/** From the tab, so that the browser has somewhere to go back to. */
async function stepIn(page: Page, id: number) {
  await expect(page.getByRole('tab', { name: '娱乐' }).first()).toBeVisible();
  await openInPlace(page, `/voice-room?id=${id}`);
  await expect(button(page, '打开礼物面板')).toBeVisible();
}

test('two people read each other, and an admin runs the queue and the door', async ({ visit }) => {
  const [admin, guest] = await Promise.all([
    visit({ as: PLAYER, path: '/voice' }),
    visit({ as: COMPANION, path: '/voice' }),
  ]);
  await Promise.all([stepIn(admin, TAVERN), stepIn(guest, TAVERN)]);

  const sent = await watchRequests(guest, '**/room/messages');
  await button(guest, '聊一聊').click();
  await expect(guest.getByPlaceholder('聊一聊吧')).toBeFocused();
  await guest.keyboard.type('晚上好');
  await pressTwice(button(guest, '发送消息'));
  await expect(admin.getByText('晚上好', { exact: true })).toBeVisible();
  expect(sent).toHaveLength(1);

  // Back closes layer after layer, then offers the ways out: it never leaves.
  await button(guest, '申请上麦').click();
  await button(guest, '撤回上麦申请').click();
  for (const text of ['是否确定撤回上麦申请', '已申请上麦，等待主持接受']) {
    await expect(guest.getByText(text)).toBeVisible();
    await guest.evaluate(() => history.back());
    await expect(guest.getByText(text)).toBeHidden();
    await expect(guest).toHaveURL(/voice-room/);
  }

  await button(admin, '打开排麦列表，当前1人排麦').click();
  await button(admin, '同意队首上麦').click();
  await admin.keyboard.press('Escape');
  await button(admin, '老板位 云川').click();
  await button(admin, '禁言').click();
  await expect(button(guest, '当前已被禁言')).toBeDisabled();

  // Removed under a chat: what is being typed stays, and the room goes once it is back in view.
  await button(guest, '查看房主资料').click();
  await button(guest, '私聊').click();
  await guest.getByRole('textbox').fill('在吗');
  await button(admin, '拉黑').click();
  await expect(button(admin, '锁定8号麦位')).toBeVisible();
  await expect(guest.getByRole('textbox')).toHaveValue('在吗');
  await button(guest, '返回').click();
  await hear(guest, '你已被移出该房间');
  await expect(guest).not.toHaveURL(/voice-room/);

  await admin.evaluate(() => history.back());
  await button(admin, '离开房间').click();
  await expect(admin).toHaveURL(/\/voice$/);
});

test('Back closes what lies over a room that a link opened, and never leaves it', async ({ visit }) => {
  const page = await visit({ as: PLAYER, path: 'about:blank' });
  await page.goto(`/voice-room?id=${FULL_STAGE}`);
  await button(page, /^打开排麦列表/).click();
  const queue = page.getByRole('dialog', { name: '老板位排麦列表' });
  await expect(queue).toBeVisible();
  await page.evaluate(() => history.back());
  await expect(queue).toBeHidden();
  await page.evaluate(() => history.back());
  await expect(button(page, '离开房间')).toBeVisible();
});

test('who moves up in the queue is read before they can be answered', async ({ visit, service }) => {
  const { live, voiceRooms } = service.world;
  const room = voiceRooms.find(FULL_STAGE);
  const page = await visit({ as: PLAYER, path: `/voice-room?id=${FULL_STAGE}` });
  await button(page, /^打开排麦列表/).click();
  const refuse = button(page, '拒绝队首上麦申请');
  await refuse.click({ trial: true });
  /** Looks in the very moment in which the next one stands there. */
  const next = await refuse.evaluateHandle((answer) => {
    const { promise: isInReach, resolve } = Promise.withResolvers<boolean>();
    const row = answer.parentElement!.parentElement!;
    const { x, y, width, height } = answer.getBoundingClientRect();
    new MutationObserver(() => {
      if (row.textContent.includes('青柠'))
        resolve(answer.contains(document.elementFromPoint(x + width / 2, y + height / 2)));
    }).observe(row, { childList: true, characterData: true, subtree: true });
    return { isInReach };
  });
  room.queue.shift();
  showRoom(live, room);
  expect(await next.evaluate(({ isInReach }) => isInReach)).toBe(false);
  await refuse.click();
  await expect.poll(() => room.queue.length).toBe(1);
});

test('what is pressed without a connection is never done, and the room is joined again', async ({ visit, service }) => {
  const page = await visit({ as: COMPANION, path: '/policy-detail' });
  const line = { isDown: false, socket: null as WebSocketRoute | null };
  await page.routeWebSocket('**/ws/v2', (socket) => {
    if (line.isDown) return socket.close();
    line.socket = socket;
    socket.connectToServer();
  });
  await page.goto(`/voice-room?id=${TAVERN}`);
  const freeSeats = button(page, '空位 空麦位');
  await expect(freeSeats).toHaveCount(5);

  line.isDown = true;
  await line.socket!.close();
  await freeSeats.first().click();
  await expect(page.getByText('实时连接尚未建立，请稍后重试')).toBeVisible();
  line.isDown = false;
  // An attempt that fails puts other words in the place of these.
  await expect(page.getByText(/实时连接/)).toBeHidden({ timeout: 10_000 });

  await freeSeats.last().click();
  await expect(button(page, '陪玩 云川')).toBeVisible();
  expect(service.world.voiceRooms.find(TAVERN).seats.findIndex(({ person }) => person?.mobile === COMPANION)).toBe(7);
});

test('one is in one room only, and in none once the session is revoked', async ({ visit, service }) => {
  const { people, voiceRooms, live } = service.world;
  const me = people.byMobile(COMPANION)!;
  const roomsWithMe = () => voiceRooms.all().flatMap((room) => (room.members.has(me) ? [room.id] : []));
  const page = await visit({ as: COMPANION, path: '/voice' });
  await stepIn(page, TAVERN);

  // A second room ends the first, which opens anew when it is back in view.
  await button(page, '查看房主资料').click();
  await button(page, '私聊').click();
  await expect(page.getByRole('textbox')).toBeVisible();
  await openInPlace(page, '/voice-room/x');
  await expect(page.getByText('房间参数无效')).toBeVisible();
  await expect.poll(roomsWithMe).toEqual([]);
  await page.goBack();
  await button(page, '返回').click();
  await expect.poll(roomsWithMe).toEqual([TAVERN]);

  live.dismiss(me.id);
  await expect(page.getByText('登录状态已变化，请重新进入')).toBeVisible();
  await expect(page).toHaveURL(/\/voice$/);
});
