import assert from 'node:assert/strict';
import { test } from 'node:test';

import WebSocket from 'ws';

import { openService } from '../testing.ts';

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

test('no body takes the service down', async () => {
  const { token, call, listen } = await enter('13800000001');
  for (const body of ['', '{', 'null', '[1]', '"text"', '{"toid":{"a":1},"page":"x"}', '\u0000']) {
    assert.equal((await post('/api/v2/realtime/chat/history', body, token)).code, 0);
  }
  const socket = await listen();
  socket.send([null]);
  assert.equal((await socket.next('command.result')).data.action, '');
  assert.equal((await call('/api/four/GetUser_mine')).code, 1);
});

test('teen mode goes off only with the password that it went on with', async () => {
  const { call } = await enter('13800000002');
  const set = (key: 0 | 1, password: string) =>
    call('/api/user/set_passmore', { type: 'is_qsn', key, password, password_confirm: password });
  await set(1, '2468');
  assert.equal((await set(0, '1357')).code, 0);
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
  for (const type of ['text/html', 'image/svg+xml']) {
    const file = await upload(type, '<script>alert(1)</script>');
    assert.equal(file.headers.get('Content-Type'), 'application/octet-stream');
    assert.equal(file.headers.get('X-Content-Type-Options'), 'nosniff');
  }
});

test('the ready player is verified; a new number only once its papers have been reviewed', async () => {
  const isVerified = async ({ call }: Awaited<ReturnType<typeof enter>>) =>
    (await call('/api/user/setindex')).data.is_renzheng;
  assert.equal(await isVerified(await enter('13800000001')), 1);

  world.smsCodes.set('13700000000', '1234');
  await post('/api/login/mobileLogin', { mobile: '13700000000', code: '1234' });
  const newcomer = await enter('13700000000');
  assert.equal(await isVerified(newcomer), 0);
  await newcomer.call('/api/user/renzheng_pass', { faren_name: '林一', faren_sfz: '1'.repeat(18), images: 'card' });
  world.clock.advance(12);
  assert.equal(await isVerified(newcomer), 1);
});
