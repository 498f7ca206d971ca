import assert from 'node:assert/strict';
import { request } from 'node:http';
import { test } from 'node:test';
import { setTimeout as wait } from 'node:timers/promises';

import WebSocket from 'ws';

import { openService } from '../testing.ts';
import { PASSWORD } from './people.ts';

const { origin, world, post, enter } = await openService();

test('only the signed-in get in', async () => {
  const guest = await post('/api/four/GetUser_mine');
  assert.deepEqual([guest.code, guest.msg], [0, '请先登录']);

  const leaver = await enter('13900001007');
  const device = await leaver.listen();
  await leaver.call('/api/user/deluser');
  await device.next('session.revoked');
  assert.equal((await leaver.call('/api/four/GetUser_mine')).msg, '请先登录');

  const socket = new WebSocket(`${origin.replace('http', 'ws')}/ws/v2`, {
    headers: { Authorization: `Bearer ${leaver.token}` },
  });
  const error = await new Promise<Error>((resolve) => socket.once('error', resolve));
  assert.match(error.message, /401/);
});

test('one person leaves once, however many of their requests are still coming in', async () => {
  const { token } = await enter('13900001009');
  const before = world.people.all.length;
  const headers = { token, 'Content-Type': 'application/json', 'Content-Length': 2 };
  const requests = [1, 2, 3].map(() => request(`${origin}/api/user/deluser`, { method: 'POST', headers }));
  const ended = requests.map((one) => new Promise((resolve) => one.once('response', resolve)));
  for (const one of requests) one.flushHeaders();
  // All three have shown their token by now.
  await wait(100);
  for (const one of requests) one.end('{}');
  await Promise.all(ended);
  assert.equal(world.people.all.length, before - 1);
});

test('a code bears few wrong tries, and nobody registers with a password that others know', async () => {
  const mobile = '13700000001';
  const logIn = (proof: object) => post('/api/login/mobileLogin', { mobile, ...proof });
  await post('/api/login/sendsms', { mobile });
  const code = world.smsCodes.get(mobile);
  for (let tries = 0; tries < 4; tries += 1) await logIn({ code: '0000' });
  assert.equal((await logIn({ code })).code, 1);
  assert.match((await logIn({ password: PASSWORD })).msg, /密码错误/);

  const guesses = [];
  for (let tries = 0; tries < 6; tries += 1) {
    guesses.push((await post('/api/login/sendsms', { mobile })).code);
    await logIn({ code: '0000' });
  }
  assert.deepEqual([guesses, world.smsCodes.has(mobile)], [[1, 1, 1, 1, 1, 0], false]);
  world.clock.advance(60);
  assert.equal((await post('/api/login/sendsms', { mobile })).code, 1);
});

test('no body takes the service down', async () => {
  const { token, call, listen } = await enter('13800000001');
  // It would be read for minutes.
  const large = await fetch(`${origin}/api/login/sendsms`, { method: 'POST', body: '['.repeat(2 << 20) });
  assert.equal(large.status, 413);
  for (const body of ['', '{', 'null', '[1]', '"text"', '{"toid":{"a":1},"page":"x"}', '\u0000']) {
    assert.equal((await post('/api/v2/realtime/chat/history', body, token)).code, 0);
  }
  const socket = await listen();
  socket.send([null]);
  assert.equal((await socket.next('command.result')).data.action, '');
  assert.equal((await call('/api/four/userset', { nickname: '小满', city: '杭'.repeat(10_001) })).msg, '内容过长');
  assert.equal((await call('/api/four/GetUser_mine')).code, 1);
});

test('teen mode goes off only with the password that it went on with', async () => {
  const { call } = await enter('13800000002');
  const set = (key: 0 | 1, password: string) =>
    call('/api/user/set_passmore', { type: 'is_qsn', key, password, password_confirm: password });
  await set(1, '2468');
  assert.deepEqual([(await set(1, '1357')).code, (await set(0, '1357')).code], [0, 0]);
  assert.equal((await call('/api/user/setindex')).data.is_qsn, 1);
  await set(0, '2468');
  assert.equal((await call('/api/user/setindex')).data.is_qsn, 0);
});

test('an uploaded page comes back as a file, never as a page of ours', async () => {
  const { token } = await enter('13800000001');
  const upload = async (type: string, content: string) => {
    const form = new FormData();
    form.append('token', token);
    form.append('file', new File([content], 'file', { type }));
    const reply = await fetch(`${origin}/api/user/up_img`, { method: 'POST', body: form });
    const { data } = (await reply.json()) as { data: { file: string } };
    return fetch(data.file);
  };
  const picture = await upload('image/png', 'pixels');
  assert.deepEqual([picture.headers.get('Content-Type'), await picture.text()], ['image/png', 'pixels']);
  for (const type of ['text/html', 'image/svg+xml', 'audio/x+xml']) {
    const file = await upload(type, 'a<script>alert(1)</script>');
    assert.equal(file.headers.get('Content-Type'), 'application/octet-stream');
    assert.equal(file.headers.get('X-Content-Type-Options'), 'nosniff');
  }
});

test('nobody sees a file from elsewhere through what others send in', async () => {
  const [player, companion, owner] = [
    await enter('13800000001'),
    await enter('13800000002'),
    await enter('13800000003'),
  ];
  const [{ id }] = (await companion.call('/api/games/userIndex')).data.game;
  // A browser reads it as "//other/a.svg".
  const image = '\u0001/\t/other/a.svg';
  const album = `${origin}/uploads/a,${image}`;
  const money_list = ['小时', '局'].map((body) => ({ body, zhi: 9 }));
  const team = { name: '流星', province_code: '330000', city_code: '330100', district_code: '330106', logo: image };
  const say = (message_type: string, content: string) => ({ to_uid: companion.id, message_type, content });
  const [profile, message] = ['/api/four/userset', '/api/v2/realtime/chat/messages'];
  const refused: [who: typeof player, path: string, body: object][] = [
    [player, profile, { nickname: '小满', avatar: 'data:image/svg+xml,<svg/>' }],
    [player, profile, { nickname: '小满', bg_img: 'https:/other/a.svg' }],
    [player, message, say('image', image)],
    [player, message, say('liwuuser', `{'title':'1个玫瑰','image':'//other/a.svg'}`)],
    [player, message, say('liwuuser', '{"image":"\\u002f\\u002fother/a.svg"}')],
    [player, '/api/user/addNewGoods', { images: album }],
    [player, '/api/tournament/saveGameRecord', { music_id: 1, record_images: album }],
    [player, '/api/v4/platform-team/create', team],
    [player, '/api/v2/realtime/group/create', { title: '群', description: '群', avatar_url: image }],
    [player, '/api/v2/realtime/room/create', { room_type_id: 1, background_id: 1, image }],
    [player, '/api/games/add_new', { game_id: 1, city: '杭州', bg_img: image }],
    [companion, '/api/games/edit_goods', { id, dec: '中单', money_list, images: album }],
    [owner, '/api/v3/netbar/owner/activity/save', { title: '周末', description: '来玩', poster_image: image }],
    [owner, '/api/v1/netbar/owner/profile', { album: [image] }],
    [owner, '/api/v1/netbar/owner/prize-draft', { prizes: [{ name: '可乐', image, content: '一瓶' }] }],
  ];
  for (const [who, path, body] of refused) {
    assert.match((await who.call(path, body)).msg, /其他网站/, `${path} ${JSON.stringify(body)}`);
  }
  const gift = say('liwuuser', `{'title':'1个玫瑰','image':'${origin}/pictures/gift/0.svg'}`);
  assert.equal((await player.call(message, gift)).code, 1);
});

test('the ready player is verified; a new number only once its papers have been reviewed', async () => {
  const isVerified = async ({ call }: Awaited<ReturnType<typeof enter>>) =>
    (await call('/api/user/setindex')).data.is_renzheng;
  assert.equal(await isVerified(await enter('13800000001')), 1);

  const newcomer = await enter('13700000000');
  assert.equal(await isVerified(newcomer), 0);
  await newcomer.call('/api/user/renzheng_pass', { faren_name: '林一', faren_sfz: '1'.repeat(18), images: 'card' });
  world.clock.advance(12);
  assert.equal(await isVerified(newcomer), 1);
});
