/*
 * Plays companions, owners and guests against one running service. Both tests share its world and
 * clock, so what the first one books is still there in the second.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';

import { openService } from '../testing.ts';

const V1 = '/api/v1/netbar';
const V3 = '/api/v3/netbar';

const { world, enter } = await openService();
const player = await enter('13800000001');
const companion = await enter('13800000002');
const owner = await enter('13800000003');

const ownStatus = async () => (await companion.get(`${V1}/player/status`)).data.relation.status;
const approval = { player_user_id: companion.id, decision: 'approve' };

test('a companion binds to one venue, which alone decides', async () => {
  // The player has no companion's account to bind, unlike the next caller.
  assert.notEqual((await player.call(`${V1}/player/apply`, { venue_id: 1 })).code, 200);
  await companion.call(`${V1}/player/apply`, { venue_id: 1 });
  assert.notEqual((await companion.call(`${V1}/player/apply`, { venue_id: 7 })).code, 200);
  // This owner runs venue 7, and the application is at venue 1.
  assert.notEqual((await owner.call(`${V1}/owner/player-review`, approval)).code, 200);
  // Venue 1 has nobody to decide, so the service approves by itself within 20 seconds.
  world.clock.advance(20);
  assert.equal(await ownStatus(), 'bound');

  await companion.call(`${V1}/player/leave`);
  await companion.call(`${V1}/player/apply`, { venue_id: 7 });
  // The same 20 seconds decide nothing at venue 7, because its owner has to.
  world.clock.advance(20);
  assert.equal((await owner.get(`${V1}/owner/players`, { status: 'pending' })).data.total, 4);
  // A companion can't approve their own application.
  assert.notEqual((await companion.call(`${V1}/owner/player-review`, approval)).code, 200);
  await owner.call(`${V1}/owner/player-review`, approval);
  assert.equal((await player.get(`${V1}/players`, { venue_id: 7 })).data.total, 24);
});

test('guests see what an owner has published, and an owner changes only their own', async () => {
  const shown = async () => (await player.get(`${V3}/activity`, { venue_id: 7 })).data.items;
  const [first, ...rest] = await shown();
  await owner.call(`${V3}/owner/activity/status`, { id: first.id, status: 'hidden' });
  assert.deepEqual(await shown(), rest);
  // An id of 0 saves a new activity, which is listed first.
  await owner.call(`${V3}/owner/activity/save`, { ...first, id: 0, title: '再来一次' });
  assert.equal((await shown())[0].title, '再来一次');

  const [foreign] = (await player.get(`${V3}/activity`, { venue_id: 1 })).data.items;
  // Another venue's activity is refused as if it didn't exist.
  assert.equal((await owner.call(`${V3}/owner/activity/save`, foreign)).msg, '活动不存在');
});
