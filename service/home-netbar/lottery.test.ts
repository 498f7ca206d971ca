import assert from 'node:assert/strict';
import { randomUUID } from 'node:crypto';
import { test } from 'node:test';

import { DAY } from '../frame/times.ts';
import { openService } from '../testing.ts';

const V1 = '/api/v1/netbar';

const { world, enter } = await openService();
const player = await enter('13800000001');
const guest = await enter('13800000002');

const balanceAt = async (venue_id: number) => (await player.get(`${V1}/points`, { venue_id })).data.balance;
const requestFor = async (venue_id: number) => ({
  venue_id,
  request_id: randomUUID(),
  expected_version: (await player.get(`${V1}/lottery/pool`, { venue_id })).data.expected_version,
});

test('a region selects venues, and the regions on offer stay the same', async () => {
  const { data: all } = await player.get('/api/v4/netbar/venues');
  const { data: city } = await player.get('/api/v4/netbar/venues', { city_code: '441900', district_code: '' });
  assert.deepEqual([all.total, all.items[0].venue_no, all.regions.length], [44, 'A1007', 12]);
  assert.ok(city.total > 0 && city.items.every(({ address }: { address: string }) => address.includes('东莞市')));
  assert.deepEqual(city.regions, all.regions);
  assert.equal((await player.get('/api/v4/netbar/venue', { venue_no: 'A1045' })).data.status, 'disabled');
});

test('a request is performed once, and its result is for its sender alone', async () => {
  const pool = world.lottery.poolOf(world.venues.find(7));
  pool.prizes = [{ ...pool.prizes[0]!, chance: 10_000, stock: 1 }, pool.prizes[1]!];
  const [request, late] = [await requestFor(7), await requestFor(7)];

  const first = await player.call(`${V1}/lottery/draw`, request);
  const again = await player.call(`${V1}/lottery/draw`, request);
  assert.deepEqual(again.data, { ...first.data, duplicate: true });
  assert.deepEqual([await balanceAt(7), pool.prizes[0]!.stock], [190, 0]);
  assert.equal((await player.call(`${V1}/lottery/draw`, { ...request, expected_version: 'v9' })).code, 62006);
  assert.equal((await player.call(`${V1}/lottery/draw`, late)).code, 62003);
  assert.equal((await player.get(`${V1}/lottery/records`)).data.items[0].draw_no, first.data.draw_no);
  assert.equal((await guest.get(`${V1}/lottery/records`)).data.total, 0);
});

test('a refusal has its code, and stands when its reason has gone', async () => {
  for (const [venue, code] of [
    [2, 62004],
    [3, 62005],
    [45, 62005],
  ] as const) {
    assert.equal((await player.call(`${V1}/lottery/draw`, await requestFor(venue))).code, code);
  }
  const request = await requestFor(1);
  assert.equal((await player.call(`${V1}/lottery/draw`, request)).code, 62002);
  world.points.grant(player.person, world.venues.find(1), 10);
  assert.equal((await player.call(`${V1}/lottery/draw`, request)).code, 62002);
  assert.equal(await balanceAt(1), 10);
});

test('one check-in a day over all venues; a round has seven days, and a gap begins it anew', async () => {
  const checkIn = (venue_id: number) => guest.call(`${V1}/checkin`, { venue_id });
  const granted = [];
  for (const days of [0, 1, 1, 1, 1, 1, 1, 1, 1, 2]) {
    world.clock.advance(days * DAY);
    granted.push((await checkIn(7)).data.points);
  }
  assert.deepEqual(granted, [50, 50, 60, 60, 80, 80, 120, 50, 50, 50]);
  assert.deepEqual((await checkIn(7)).data, { points: 0, duplicate: true });
  assert.equal((await checkIn(1)).code, 0);
});
