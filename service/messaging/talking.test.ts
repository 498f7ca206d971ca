import assert from 'node:assert/strict';
import { test } from 'node:test';
import { inflateSync } from 'node:zlib';

import { openService } from '../testing.ts';

const CHAT = '/api/v2/realtime/chat';
const GROUP = '/api/v2/realtime/group';

const { origin, enter } = await openService();
const player = await enter('13800000001');
const coach = await enter('13800000002');
const owner = await enter('13800000003');

test('two people talk: each hears of it, and the history keeps it', async () => {
  const [hers, his] = [await player.listen(), await coach.listen()];
  const said = { message_type: 'music', content: `${origin}/sounds/2-4.wav`, duration: 4 };
  await player.call(`${CHAT}/messages`, { to_uid: String(coach.id), ...said });

  const { data: heard } = await his.next('chat.message.created');
  const { data: echo } = await hers.next('chat.message.created');
  assert.deepEqual(echo, heard);
  assert.deepEqual([heard.message_type, heard.content, heard.duration], ['voice', said.content, 4]);
  assert.equal(heard.sender.nickname, '小满不打野');

  const unread = async () => {
    const { data } = await coach.call(`${CHAT}/conversations`);
    return data.data.find(({ toid }: { toid: number }) => toid === player.id).unread;
  };
  assert.equal(await unread(), 1);
  const { data: history } = await coach.call(`${CHAT}/history`, { toid: player.id, page: 1 });
  const [last] = history.data;
  assert.deepEqual([last.id, last.type, last.is_self], [heard.message_id, 'music', false]);
  // Safari asks for two bytes of a sound, and plays none that comes whole.
  assert.equal((await fetch(last.content, { headers: { Range: 'bytes=0-1' } })).status, 206);
  assert.ok(history.total > history.data.length);
  assert.equal(await unread(), 0);
});

test('whoever was blocked is not heard', async () => {
  await owner.call('/api/user/blacklist/add', { user_id: player.id });
  const message = { to_uid: owner.id, message_type: 'text', content: '在吗' };
  assert.equal((await player.call(`${CHAT}/messages`, message)).code, 0);
  await owner.call('/api/user/blacklist/remove', { user_id: player.id });
  assert.equal((await player.call(`${CHAT}/messages`, message)).code, 1);
});

test('a group lets in whom its owner accepts, and shuts out whom they remove', async () => {
  const { data: found } = await player.call(`${GROUP}/discover`, { query: '电竞师互助', page: 1 });
  const group_id = found.data[0].id;
  const his = await coach.listen();
  const hers = await player.listen();
  const talk = () => player.call(`${GROUP}/messages`, { group_id, message_type: 'text', content: '大家好' });

  const { data: asked } = await player.call(`${GROUP}/join`, { group_id });
  assert.deepEqual([asked.joined, asked.member_status], [false, 0]);
  assert.equal((await talk()).code, 0);

  const { data: waiting } = await coach.call(`${GROUP}/members`, { group_id, scope: 'pending' });
  const member_id = waiting.data.find((row: { user_id: number }) => row.user_id === player.id).id;
  const review = { member_id, action: 'approve' };
  assert.equal((await player.call(`${GROUP}/member-review`, review)).code, 0);
  assert.equal((await coach.call(`${GROUP}/member-review`, review)).code, 1);
  await talk();
  assert.equal((await his.next('group.message.created')).data.content, '大家好');

  await coach.call(`${GROUP}/member-review`, { member_id, action: 'kick' });
  const changes = [await hers.next('group.member.changed'), await hers.next('group.member.changed')];
  changes.push(await hers.next('group.member.changed'));
  assert.deepEqual(
    changes.map(({ data }) => data.action),
    ['apply', 'approve', 'kick'],
  );
  assert.equal((await talk()).code, 0);
});

test('a report is answered with a sentence, which the client shows', async () => {
  const { msg } = await player.call('/api/user/addReport', { goods_id: owner.id, content: '广告' });
  assert.match(msg, /举报已提交/);
});

test("a gift's effect is a file that a page of any origin can read", async () => {
  const { data: categories } = await player.call('/api/gift/liwulist');
  const addresses: string[] = categories[0].data.map(({ svga }: { svga: string }) => svga).filter(Boolean);
  assert.equal(new Set(addresses).size, 3);
  for (const address of addresses) {
    const reply = await fetch(address);
    assert.equal(reply.headers.get('Access-Control-Allow-Origin'), '*');
    assert.equal(inflateSync(await reply.arrayBuffer()).toString('latin1', 0, 5), '\n\x032.0');
  }
});
