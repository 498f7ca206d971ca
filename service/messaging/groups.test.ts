import assert from 'node:assert/strict';
import { test } from 'node:test';

import { openService } from '../testing.ts';

const GROUP = '/api/v2/realtime/group';

const { world, enter } = await openService();
const player = await enter('13800000001');
const coach = await enter('13800000002');

const find = async (query: string, who = player) => (await who.call(`${GROUP}/discover`, { query })).data.data;

test('an owner who never signs in accepts after a while; one who does decides alone', async () => {
  const hers = await player.listen();
  const titles = ['深夜车队', '电竞师互助小组'];
  for (const title of titles) await player.call(`${GROUP}/join`, { group_id: (await find(title))[0].id });
  const statuses = () => Promise.all(titles.map(async (title) => (await find(title))[0].group_status));
  assert.deepEqual(await statuses(), [0, 0]);

  world.clock.advance(20);
  assert.deepEqual(await statuses(), [1, 0]);
  const next = async () => (await hers.next('group.member.changed')).data.action;
  assert.deepEqual([await next(), await next(), await next()], ['apply', 'apply', 'approve']);
});

test('until the platform has approved it, only its founder finds a group, and then alone decides who joins', async () => {
  const newcomer = await enter('13700000001');
  await newcomer.call(`${GROUP}/create`, { title: '新来的群', description: '你好' });
  assert.equal((await find('', newcomer))[0].title, '新来的群');
  assert.deepEqual(await find('新来的群', coach), []);

  world.clock.advance(15);
  const [{ id }] = await find('新来的群', coach);
  await coach.call(`${GROUP}/join`, { group_id: id });
  world.clock.advance(60);
  assert.equal((await find('新来的群', coach))[0].group_status, 0);
});
