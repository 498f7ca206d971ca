/*
 * Runs a live room against a fake socket, fake calls and a fake clock, and checks its state, its
 * lines and the commands it sends. Every test enters a room of its own through enter, which joins
 * it and returns helpers that push events as the service would. Timed effects happen only when a
 * test advances the clock, and settle lets finished promises through. Two tests put the room's
 * layers on top, one of them with its commands, to check that these follow the snapshots.
 */
import { ApiError } from '@/core/api/api-error';
import { createEmitter } from '@/core/emitter';
import type { SocketEvents } from '@/core/realtime/socket-events';
import { DOUBLE_TAP_MS } from '@/core/second-touch';

import { type LiveRoomParts, createLiveRoom } from './live-room';
import { createRoomCommands } from './room-commands';
import { createRoomLayers } from './room-layers';

// With the real wait, the guard against double taps lasts until DOUBLE_TAP_MS of fake time has
// passed.
jest.unmock('@/core/second-touch');

/**
 * The uids are texts because the room compares them as texts, though frames may carry them as
 * numbers.
 */
const [ROOM, VIEWER, OWNER] = [5, '7', '1'];

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

/**
 * Advancing by 0 ms runs waiting promise callbacks without moving the clock.
 */
const settle = () => jest.advanceTimersByTimeAsync(0);

async function enter({ userId = VIEWER, ...own }: { userId?: string } & Partial<LiveRoomParts> = {}) {
  const { on, emit } = createEmitter<SocketEvents>();
  const line = { isUp: true, sent: [] as string[], queued: [] as string[] };
  // Queueing is on unless the caller turns it off, so a room command sent without that option on a
  // dead line would show up in queued.
  const sendCommand = (action: string, payload = {}, { queueWhenClosed = true } = {}) => {
    // The action is joined with the payload's values: a join with room_id 5 is recorded as
    // "voice.room.join 5".
    const command = [action, ...Object.values(payload)].join(' ');
    if (line.isUp) line.sent.push(command);
    else if (queueWhenClosed) line.queued.push(command);
    return line.isUp;
  };
  const calls = {
    getVoiceRoomDetail: jest.fn().mockResolvedValue({ owner: null }),
    getVoiceRoomGiftTotals: jest.fn().mockResolvedValue({ 2: 100, 3: 30 }),
    getVoiceRoomHistory: jest.fn().mockResolvedValue({ items: [{ id: 1, content: '早', created_at: 100 }] }),
    sendVoiceRoomMessage: jest.fn(),
    startVoiceRoom: jest.fn().mockResolvedValue({ open: true, roomId: ROOM }),
  };
  const room = createLiveRoom(ROOM, {
    socket: { on, sendCommand, connect: async () => null },
    calls,
    readSession: async () => ({ loginToken: 't', userId, nickname: '', avatar: '', openId: '' }),
    promptLoginFor: () => false,
    ...own,
  });
  // Joining waits only for the session. The detail is still loading when it returns, hence the
  // settle that follows.
  await room.joinVoiceRoomRealtime();
  await settle();

  const push = (type: string, fields: object) => emit('realtimeEvent', { v: 2, type, ...fields });
  return {
    room,
    calls,
    line,
    emit,
    push,
    now: room.state.get,
    // By default the viewer is a member, so the room doesn't take them to be elsewhere. Given
    // fields replace the defaults whole: members: [] removes the viewer.
    snapshot: (fields = {}) =>
      push('voice.room.snapshot_changed', { room_id: ROOM, owner_uid: OWNER, members: [{ uid: userId }], ...fields }),
    say: (row: object) => push('voice.room.message.created', { data: { room_id: ROOM, ...row } }),
    lineIds: () => {
      jest.advanceTimersByTime(100);
      return room.lines.messages.get().map(({ id }) => id);
    },
  };
}

test('joins again with every connection, and loads the past once', async () => {
  const { line, calls, emit, push, snapshot, now } = await enter();
  snapshot({ room_id: 6 });
  expect(now().entering).toBe(true);

  snapshot();
  // This gift comes while the totals are still loading. It raises uid 2 to 150, so the 100 that
  // arrives later is ignored as smaller, while the 30 for uid 3 is taken.
  push('voice.gift.sent', { data: { room_id: ROOM, receiver_uid: 2, receiver_received_gift_value: '150' } });
  emit('sessionConnected', { v: 2, type: 'session.connected' });
  snapshot();
  await settle();

  expect(line.sent).toEqual(['voice.room.join 5', 'voice.room.join 5']);
  expect(calls.getVoiceRoomHistory).toHaveBeenCalledTimes(1);
  expect(now().receivedGiftValues).toEqual({ 2: 150, 3: 30 });
});

test('a session that cannot be read ends the waiting, and joins nothing', async () => {
  const { line, now } = await enter({ readSession: () => Promise.reject(new Error('locked')) });
  expect(now()).toMatchObject({ entering: false, roomError: '登录状态读取失败' });
  expect(line.sent).toEqual([]);
});

// Each row holds an event, its fields, the expected ending and, if needed, the viewer's uid. A
// closed room stays for its owner, who may be known from the owner seat alone. The row with an
// empty uid has an owner seat without a uid: two empty ids must not make the viewer the owner.
test.each<[string, object, string | null, string?]>([
  ['voice.room.closed', { data: { room_id: '5' } }, 'closed'],
  ['voice.room.closed', { room_id: 6 }, null],
  ['voice.room.snapshot_changed', { room_id: 5, is_open: null, owner_uid: 1 }, 'closed'],
  ['voice.room.snapshot_changed', { room_id: 5, is_open: 0, seats: [{ seat_type: 'owner', uid: 7 }] }, null],
  ['voice.room.snapshot_changed', { room_id: 5, is_open: 0, seats: [{ seat_type: 'owner' }] }, 'closed', ''],
  ['anything', { data: { room_type: 'voice', room_id: 5, open: '0' } }, 'closed'],
  ['voice.room.member.blacklisted', { room_id: 5, target_uid: 7 }, 'removed'],
  ['voice.room.member.blacklisted', { room_id: 5, target_uid: 8 }, null],
])('%s %j ends the room as %s', async (...[type, fields, ending, userId]) => {
  // An undefined userId falls back to VIEWER, while an empty one is kept.
  const { push, now } = await enter({ userId });
  push(type, fields);
  expect(now().ending).toBe(ending);
});

test('an ended room sends and hears nothing more, and leaves only once', async () => {
  const { room, line, emit, snapshot, now } = await enter();
  room.leaveVoiceRoom();
  // This tries to leave again, but after an ending no command goes out and the state no longer
  // changes, so the ending stays "left".
  room.interrupt();
  emit('sessionConnected', { v: 2, type: 'session.connected' });
  snapshot();
  expect(line.sent).toEqual(['voice.room.join 5', 'voice.room.leave']);
  expect(now()).toMatchObject({ ending: 'left', snapshot: { room_id: 0 } });
});

test('one command at a time; what could not go out never does', async () => {
  const { room, line, emit, snapshot, now } = await enter();
  const send = () => room.sendGuardedRoomCommand('voice.seat.leave');
  const refuse = (error: object) => emit('commandError', { v: 2, type: 'command.result', error });

  // Each of these frees the next command: a snapshot, a refusal with a message, or 5000 ms of
  // silence.
  for (const release of [snapshot, () => refuse({ message: '麦位已锁定' }), () => jest.advanceTimersByTime(5000)]) {
    expect([send(), send()]).toEqual([true, false]);
    await jest.advanceTimersByTimeAsync(DOUBLE_TAP_MS);
    // A refusal without a message releases nothing, so the command is still pending although the
    // double tap is over.
    refuse({ code: 'REFUSED' });
    expect(now().commandPending).toBe(true);
    release();
  }

  // An answer may come between the two touches of a double tap.
  expect(send()).toBe(true);
  // The answer is here, but the double tap isn't over, so the next command is still held back.
  snapshot();
  expect(send()).toBe(false);
  await jest.advanceTimersByTimeAsync(DOUBLE_TAP_MS);
  expect(now().commandPending).toBe(false);

  line.isUp = false;
  // The close command fails to go out, so the room doesn't end, and the guard is released at once.
  room.closeVoiceRoom();
  expect(now()).toMatchObject({ commandPending: false, ending: null, roomError: '实时连接尚未建立，请稍后重试' });
  expect(line.queued).toEqual([]);
});

test('what went wrong stands until its own source takes it back', async () => {
  const { room, emit, snapshot, now } = await enter();
  // Only a phone's event has a text, and that is the system's own.
  emit('socketError', { message: 'Software caused connection abort' });
  expect(now()).toMatchObject({ entering: false, roomError: '实时连接失败，请稍后重试' });
  emit('sessionConnected', { v: 2, type: 'session.connected' });
  expect(now().roomError).toBe('');
  // A connection that nobody has found dead yet.
  jest.advanceTimersByTime(10_000);
  expect(now().roomError).toBe('实时连接失败，请稍后重试');

  snapshot();
  room.setRoomError('语音连接失败', 'sound');
  emit('commandError', { v: 2, type: 'command.result', error: { message: '麦位已锁定' } });
  expect(now().roomError).toBe('麦位已锁定');
  // A new command clears only the trouble of the command before it, so the older sound trouble
  // shows again.
  room.sendGuardedRoomCommand('voice.seat.leave');
  expect(now().roomError).toBe('语音连接失败');
});

test('whoever has entered another room on another device is told so, and never taken out of it', async () => {
  const { line, emit, snapshot, now } = await enter();
  // A snapshot without the viewer means they are elsewhere. Joining again would throw them out
  // there, so the reconnect below sends nothing, and only a snapshot that has them again clears
  // the text.
  snapshot({ members: [] });
  expect(now().roomError).toBe('请先进入房间');
  emit('socketClose', undefined);
  emit('sessionConnected', { v: 2, type: 'session.connected' });
  expect(now().roomError).toBe('请先进入房间');
  expect(line.sent).toEqual(['voice.room.join 5']);
  snapshot();
  expect(now().roomError).toBe('');
});

describe('an owner in a closed room', () => {
  test('goes live once, and is not put on air again by closing it', async () => {
    const { room, calls, snapshot, now } = await enter({ userId: OWNER });
    snapshot({ is_open: 0 });
    // The room, its closed state and its owner are the same as before, so this snapshot starts
    // nothing while the first call is under way.
    snapshot({ is_open: 0 });
    await settle();
    expect(now().snapshot.is_open).toBe(true);
    expect(calls.startVoiceRoom).toHaveBeenCalledTimes(1);

    const live = await enter({ userId: OWNER });
    live.snapshot();
    live.room.closeVoiceRoom();
    // The ended room has dropped its subscriptions and doesn't hear this snapshot, which would
    // otherwise make its owner go live.
    live.snapshot({ is_open: 0 });
    expect(live.calls.startVoiceRoom).not.toHaveBeenCalled();
    expect(room.state.get().ending).toBeNull();
  });

  test('tries again after a failure only when something has changed', async () => {
    const { calls, snapshot, now } = await enter({ userId: OWNER });
    calls.startVoiceRoom.mockRejectedValue(new ApiError('资料审核中'));
    snapshot({ is_open: 0 });
    await settle();
    // A new hot figure isn't among the values that decide on another try: the room's id, whether
    // it is open, and its owner.
    snapshot({ is_open: 0, hot: 1 });
    expect(now().roomError).toBe('资料审核中');
    expect(calls.startVoiceRoom).toHaveBeenCalledTimes(1);

    // Opening and closing again changes those values twice, and the closed snapshot brings the
    // second try.
    snapshot();
    snapshot({ is_open: 0 });
    expect(calls.startVoiceRoom).toHaveBeenCalledTimes(2);
  });
});

test('lines stand once, in the order of their times in either unit, until they are taken back', async () => {
  jest.setSystemTime(2_000_000_000_000);
  const { room, say, push, snapshot, lineIds } = await enter();
  say({ id: 'timeless', content: '无时' });
  say({ message_id: 3, content: '后', created_at: 2_000_000_005 });
  // A repeated id neither moves nor replaces the line that stands.
  say({ message_id: 3, content: '再', created_at: 50 });
  say({ id: 4, type: 'system', content: '欢迎' });
  say({ id: 5, room_id: 6, content: '别处' });
  room.lines.setAtEnd(false);
  snapshot();
  await settle();
  expect(lineIds()).toEqual(['1', 'timeless', '3']);
  expect(room.lines.hasUnseenMessages.get()).toBe(false);

  say({ id: 1, recalled_at: 0 });
  push('message.recalled', { room_id: ROOM, message_id: 3 });
  say({ id: 6, content: '新', recalled_at: null });
  expect(lineIds()).toEqual(['timeless', '6']);
  expect(room.lines.hasUnseenMessages.get()).toBe(true);
});

test('a burst of lines draws the list twice, not once for each', async () => {
  const { room, say, lineIds } = await enter();
  const draw = jest.fn();
  room.lines.messages.subscribe(draw);
  // All 50 frames arrive without the clock moving; only lineIds then lets 100 ms pass.
  for (let id = 1; id <= 50; id++) say({ id, content: '666' });
  expect(lineIds()).toHaveLength(50);
  expect(draw).toHaveBeenCalledTimes(2);
});

test('an entry is told once, and its effect goes after a while', async () => {
  const { room, push, now } = await enter();
  const member = { uid: 2, nickname: '星野', entrance_effect: { name: '流星', url: '//cdn.test/a.svga' } };
  const join = () => push('voice.room.member.joined', { server_time: 9, data: { room_id: ROOM, member } });
  join();
  jest.advanceTimersByTime(5999);
  // The same uid and server_time give the same key, "2:9", so this entry is ignored. Had it
  // restarted the effect's timer, the effect would outlast the one millisecond that completes the
  // 6000 below.
  join();
  expect(room.lines.messages.get()).toMatchObject([{ senderId: '2', messageType: 'entry', entryEffectName: '流星' }]);
  expect(now().entranceEffect).toEqual({ key: '2:9', url: 'https://cdn.test/a.svga' });
  jest.advanceTimersByTime(1);
  expect(now().entranceEffect).toBeNull();
});

test.each([
  ['refused', {}, true],
  ['accepted', { seats: [{ seat_type: 'boss', seat_index: 8, uid: VIEWER }] }, false],
])('an application that is %s can no longer be withdrawn', async (_, answer, bossQueueOpen) => {
  const { room, snapshot } = await enter();
  const layers = createRoomLayers(room);
  // The viewer waits in the queue here. Both answers take them out of it, which closes the
  // confirmation, but only a seat closes the queue as well.
  snapshot({ boss_queue: [{ uid: VIEWER }] });
  layers.show({ bossQueueOpen: true, cancelApplyConfirmOpen: true });
  snapshot(answer);
  expect(layers.state.get()).toMatchObject({ bossQueueOpen, cancelApplyConfirmOpen: false });
});

test('a profile follows its person from seat to seat, and never hits who sits there next', async () => {
  const { room, line, snapshot, now } = await enter({ userId: OWNER });
  const layers = createRoomLayers(room);
  const commands = createRoomCommands(room, layers);
  // Uids are seated from index 1 on, with 0 for an empty seat: seat(2, 0, 4) puts uid 2 on seat 1
  // and uid 4 on seat 3.
  const seat = (...uids: number[]) =>
    snapshot({
      members: [{ uid: OWNER, role: 'owner' }],
      seats: uids.map((uid, place) => ({ seat_index: place + 1, seat_type: 'player', uid })),
    });

  seat(2, 0, 4);
  const unchanged = now().snapshot.seats[2];
  commands.pressSeat(now().snapshot.seats[0]!);
  seat(3, 0, 4);
  // The profile is that of uid 2, who has left, so nothing is sent against uid 3 on the same seat.
  // Once uid 2 sits on seat 2, the mute goes there.
  commands.removeFromSeat();
  seat(3, 2, 4);
  commands.toggleSeatMicMute();

  expect(line.sent.slice(1)).toEqual(['voice.seat.mute 2']);
  // Seat 3 had equal content in every snapshot, so the room kept the same object.
  expect(now().snapshot.seats[2]).toBe(unchanged);
});

test.each([
  ['counts as said once it stands in the past', [{ content: '早' }], ''],
  ['failed where it does not', [], '网络请求失败'],
  ['failed where the past, late itself, has only an earlier one', [{ content: '早', created_at: 100 }], '网络请求失败'],
])('a line without an answer %s', async (_, past, trouble) => {
  const { room, calls, say, now } = await enter();
  // The viewer has said the same words before. This line is noted before sending and so can't pass
  // for the new one.
  say({ id: 2, fromid: VIEWER, content: '早' });
  calls.sendVoiceRoomMessage.mockRejectedValue(new ApiError('网络请求失败'));
  calls.getVoiceRoomHistory.mockResolvedValue({ items: past.map((line) => ({ id: 3, fromid: VIEWER, ...line })) });
  const onSaid = jest.fn();
  await room.say('text', '早', '消息发送失败', onSaid);
  expect([onSaid.mock.calls.length, now().roomError]).toEqual([trouble ? 0 : 1, trouble]);
});
