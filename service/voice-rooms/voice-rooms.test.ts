import assert from 'node:assert/strict';
import { once } from 'node:events';
import { test } from 'node:test';

import WebSocket from 'ws';

import { openService } from '../testing.ts';
import { ROOM } from './paths.ts';

const [FULL, SECOND, MUSIC, CLOSED] = [101, 102, 103, 125];
const [PLAYER, COACH, VENUE, TEEN] = ['13800000001', '13800000002', '13800000003', '13800000004'];

type Service = Awaited<ReturnType<typeof openService>>;

async function visit({ enter, origin }: Service, mobile: string, room_id: number) {
  const user = await enter(mobile);
  const { next, send, cut } = await user.listen();

  /** "ok", or the words of the refusal. */
  async function command(action: string, payload = {}): Promise<string> {
    send({ action: `voice.${action}`, payload });
    const { error } = await next('command.result');
    return error?.message ?? 'ok';
  }

  async function openSound() {
    const { data } = await user.call(`${ROOM}/trtc-token`, { room_id });
    const socket = soundSocket(origin, data.user_sig);
    const heard: Buffer[] = [];
    socket.on('message', (packet: Buffer) => heard.push(packet));
    await once(socket, 'open');
    // A pong comes behind all that the service has done with this socket.
    const settle = () => (socket.ping(), once(socket, 'pong'));
    return { socket, heard, settle };
  }

  assert.equal(await command('room.join', { room_id }), 'ok');
  return { ...user, next, cut, command, openSound };
}

function soundSocket(origin: string, signature: string) {
  const headers = { Authorization: `Bearer ${signature}` };
  const socket = new WebSocket(`${origin.replace('http', 'ws')}/ws/voice`, { headers });
  test.after(() => socket.terminate());
  return socket;
}

/** 云川's room, live, with him and one guest. */
async function openShow() {
  const service = await openService();
  const owner = await visit(service, COACH, CLOSED);
  await owner.call(`${ROOM}/start`);
  return { service, owner, guest: await visit(service, PLAYER, CLOSED) };
}

test('each may do what their role allows, and no more', async () => {
  const service = await openService();
  const uid = (name: string) => ({ target_uid: String(service.world.people.named(name).id) });
  const host = await visit(service, PLAYER, FULL);
  const member = await visit(service, TEEN, FULL);
  const admin = await visit(service, service.world.people.named('夜航船').mobile, FULL);
  const cases: [typeof host, action: string, payload: object, answer: RegExp][] = [
    [member, 'seat.remove', { seat_index: 2 }, /没有管理/],
    [member, 'seat.lock', { seat_index: 8 }, /没有管理/],
    [member, 'boss_queue.reject', uid('鹿鸣'), /没有管理/],
    [member, 'member.blacklist.add', uid('星野'), /没有管理/],
    [member, 'player_seat.take', { seat_index: 7 }, /已锁定/],
    [member, 'player_seat.take', { seat_index: 9 }, /不能直接/],
    [member, 'seat.mic.enable', {}, /不在麦位/],
    [host, 'seat.mute', { seat_index: 1 }, /主持不能/],
    [host, 'member.message.mute', uid('夜航船'), /主持不能/],
    [host, 'boss_queue.approve', uid('青柠'), /队首/],
    [host, 'boss_queue.approve', uid('鹿鸣'), /已经有人/],
    [host, 'seat.remove', { seat_index: 9 }, /ok/],
    [host, 'seat.lock', { seat_index: 9 }, /普通麦位/],
    [host, 'boss_queue.approve', uid('鹿鸣'), /ok/],
    [admin, 'seat.mute', { seat_index: 1 }, /ok/],
    [admin, 'seat.remove', { seat_index: 0 }, /不能对房主/],
    [admin, 'host.assign', uid('星野'), /只有房主/],
    [admin, 'room.close', {}, /只有房主/],
    [admin, 'member.message.mute', uid('阿洛'), /ok/],
  ];
  for (const [who, action, payload, answer] of cases) assert.match(await who.command(action, payload), answer, action);

  const say = async () =>
    (await member.call(`${ROOM}/messages`, { room_id: FULL, message_type: 'text', content: '喂' })).msg;
  await member.command('room.leave');
  assert.equal(await say(), '请先进入房间');
  await member.command('room.join', { room_id: FULL });
  assert.equal(await say(), '你已被禁言');

  await host.command('member.blacklist.add', uid('阿洛'));
  assert.equal((await member.next('voice.room.member.blacklisted')).target_uid, member.id);
  assert.match(await member.command('room.join', { room_id: FULL }), /已被移出/);
});

test('only a seated, open and unsealed microphone is heard, and only by the others in the room', async () => {
  const { service, owner, guest } = await openShow();
  const [ear, mouth] = [await owner.openSound(), await guest.openSound()];
  const samples = Buffer.alloc(1280, 7);
  async function isHeard() {
    mouth.socket.send(samples);
    await mouth.settle();
    await ear.settle();
    const [packet] = ear.heard.splice(0);
    if (packet) assert.deepEqual([packet.readUInt32LE(0), packet.subarray(4)], [guest.id, samples]);
    return packet !== undefined;
  }

  const seat = { seat_index: 1 };
  const steps: [typeof owner, action: string, payload: object, isHeard: boolean][] = [
    [guest, 'seat.mic.enable', {}, false],
    [guest, 'player_seat.take', seat, false],
    [guest, 'seat.mic.enable', {}, true],
    [owner, 'seat.mute', seat, false],
    [guest, 'seat.mic.enable', {}, false],
    [owner, 'seat.unmute', seat, false],
    [guest, 'seat.mic.enable', {}, true],
    [owner, 'room.leave', {}, false],
    [owner, 'room.join', { room_id: CLOSED }, true],
    [guest, 'room.join', { room_id: SECOND }, false],
  ];
  for (const [who, action, payload, expected] of steps) {
    await who.command(action, payload);
    assert.equal(await isHeard(), expected, action);
  }
  assert.deepEqual(mouth.heard, []);
  assert.match(String(await once(soundSocket(service.origin, guest.token), 'error')), /401/);
});

test("the music room plays a tune as its owner's voice", async () => {
  const service = await openService();
  const { socket } = await (await visit(service, PLAYER, MUSIC)).openSound();
  const [packet] = await once(socket, 'message');
  assert.deepEqual([packet.readUInt32LE(0), packet.length], [service.world.people.named('星野').id, 1284]);
  assert.ok(packet.subarray(4).some(Boolean));
});

test('a lost connection keeps its seat for 30 s, counted from the last loss', async () => {
  const { service, owner, guest } = await openShow();
  const { clock, voiceRooms } = service.world;
  async function lose(device: typeof guest) {
    device.cut();
    while ((await owner.next('voice.room.snapshot_changed')).seats[1].connection_status !== 'away');
  }
  const sitter = () => voiceRooms.find(CLOSED).seats[1]!.person?.id;

  await guest.command('player_seat.take', { seat_index: 1 });
  await lose(guest);
  clock.advance(20);
  await lose(await visit(service, PLAYER, CLOSED));
  clock.advance(20);
  assert.equal(sitter(), guest.id);
  clock.advance(10);
  assert.equal(sitter(), undefined);
});

test('a gift costs price × quantity × receivers, and a refusal changes nothing', async () => {
  const service = await openService();
  const { people, giftBox } = service.world;
  const giver = await visit(service, PLAYER, FULL);
  const [star, boss, away] = ['星野', '老陈不老', '沈知夏'].map((name) => String(people.named(name).id));
  const send = (body: object) =>
    giver.call('/api/v2/realtime/gift/send', { room_id: FULL, quantity: 10, receiver_uids: [star, boss], ...body });
  const books = () => [giver.person.money, giftBox(giver.person).bag.get(1), people.named('星野').charm];
  const [money, bag, charm] = books() as [number, number, number];

  const refused = [
    { gift_id: 5 },
    { gift_id: 21, quantity: 1 },
    { gift_id: 2, quantity: -1 },
    { gift_id: 2, receiver_uids: [star, away] },
    { gift_id: 2, room_id: SECOND },
    { gift_source: 'bag', gift_bag_id: 1, quantity: 3 },
  ];
  for (const body of refused) assert.equal((await send(body)).code, 0, JSON.stringify(body));
  assert.deepEqual(books(), [money, bag, charm]);

  assert.equal((await send({ gift_id: 2, receiver_uids: [star, boss, star] })).data.user_money, money - 200);
  const [{ data: first }, { data: second }] = [
    await giver.next('voice.gift.sent'),
    await giver.next('voice.gift.sent'),
  ];
  assert.equal(first.gift_batch_id, second.gift_batch_id);
  assert.deepEqual([first.receiver_received_gift_value, second.receiver_received_gift_value], [760, 100]);

  await send({ gift_source: 'bag', gift_bag_id: 1, quantity: 2 });
  assert.deepEqual(books(), [money - 200, bag - 4, charm + 102]);
});

test('a room goes live only when its application and its revision have passed', async () => {
  const service = await openService();
  const { clock } = service.world;
  const [applicant, stranger] = [await service.enter(PLAYER), await service.enter(VENUE)];
  const looks = { title: '小满的房间', title_sub: '欢迎', image: '/pictures/cover/1.svg' };
  const { data: applied } = await applicant.call(`${ROOM}/create`, { ...looks, room_type_id: '1', background_id: '2' });
  const start = async (who = applicant) => (await who.call(`${ROOM}/start`, { room_id: applied.room_id })).msg;

  assert.match(await start(), /房间审核中/);
  clock.advance(30);
  await applicant.call(`${ROOM}/submit-revision`, { ...looks, room_id: applied.room_id, title: '新名字' });
  assert.match(await start(), /资料审核中/);
  clock.advance(30);
  assert.match(await start(stranger), /只有房主/);
  assert.equal(await start(), 'ok');
  const { data: list } = await service.post('/api/v2/realtime/rooms', { xiaolei: '游戏开黑' });
  assert.equal(list.data.at(-1).title, '新名字');
});

test('the end of a room is told to all, and keeps everybody but the owner out', async () => {
  const { owner, guest } = await openShow();
  await owner.command('room.close');
  assert.equal((await guest.next('voice.room.closed')).data.room_id, CLOSED);
  assert.equal(await guest.command('room.join', { room_id: CLOSED }), '房主暂未开播');
  assert.equal(await owner.command('room.join', { room_id: CLOSED }), 'ok');
});

test('the owner of a sample room gives the boss seat to an applicant after 10 s', async () => {
  const service = await openService();
  const guest = await visit(service, TEEN, SECOND);
  await guest.command('boss_queue.apply');
  service.world.clock.advance(10);
  assert.equal(service.world.voiceRooms.find(SECOND).seats.at(-1)!.person, guest.person);
});
