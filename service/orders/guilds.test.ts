import assert from 'node:assert/strict';
import { test } from 'node:test';

import { openService } from '../testing.ts';

const { world, enter } = await openService();
const player = await enter('13800000001');
const founder = await enter('13800000002');
const OWN = 7001;

const call = (who: typeof player, name: string, body?: object) => who.call(`/api/games/${name}`, body);
const teamOf = async (who: typeof player) => (await call(who, 'team_index')).data.team;
const membership = async () => (await call(player, 'mygonghui')).data?.team_sh;

test('the hall lists 34 guilds, ten a page, and finds one by its id', async () => {
  const { data, last_page } = (await call(player, 'gonghuilist', { page: 4 })).data;
  assert.deepEqual([data.length, last_page], [4, 4]);
  assert.equal((await call(player, 'gonghuilist', { keys: String(OWN) })).data.data[0].user_id, founder.id);
});

test('a person joins one guild of somebody else, and only its founder sees and decides', async () => {
  assert.equal((await call(founder, 'regteam', { id: OWN })).code, 0);
  await call(player, 'regteam', { id: OWN });
  world.clock.advance(20);
  for (const [name, body] of [
    ['regteam', { id: OWN + 1 }],
    ['team_user', { id: OWN, type: 2 }],
    ['team_user_pass', { id: player.id, type: 1 }],
  ] as const) {
    assert.equal((await call(player, name, body)).code, 0, name);
  }
  assert.equal(await membership(), 2);

  await call(founder, 'team_user_pass', { id: player.id, type: 1 });
  const { reguser, reguserwei } = await teamOf(founder);
  assert.deepEqual([await membership(), reguser, reguserwei], [1, 13, 13]);
  assert.equal((await call(player, 'team_apply_cancel')).code, 0);
  await call(founder, 'team_user_pass', { id: player.id, type: 2 });
  assert.equal(await membership(), undefined);
});

test('a sample founder admits after a while, but nobody who has withdrawn', async () => {
  await call(player, 'regteam', { id: OWN + 1 });
  await call(player, 'team_apply_cancel');
  world.clock.advance(20);
  assert.equal(await membership(), undefined);
  await call(player, 'regteam', { id: OWN + 1 });
  world.clock.advance(20);
  assert.equal(await membership(), 1);
  assert.equal((await call(founder, 'team_user_pass', { id: player.id, type: 2 })).code, 0);
});

test('a guild can be taken back only by its founder, and only until it is approved', async () => {
  const found = async () => {
    await call(player, 'team_reg', { title: '茶水间', dec: '慢慢来' });
    return { id: (await teamOf(player)).id };
  };
  const first = await found();
  assert.equal((await call(founder, 'team_del', first)).code, 0);
  await call(player, 'team_del', first);
  assert.equal((await teamOf(player)).status, 4);

  const second = await found();
  world.clock.advance(20);
  assert.equal((await call(player, 'team_del', second)).code, 0);
  assert.equal((await teamOf(player)).status, 1);
});
