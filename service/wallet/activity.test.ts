import assert from 'node:assert/strict';
import { randomUUID } from 'node:crypto';
import { test } from 'node:test';

import { DAY } from '../frame/times.ts';
import { openService } from '../testing.ts';

const V2 = '/api/v2/PlatformActivity';
const V3 = '/api/v3/PlatformActivity';

const { world, enter } = await openService();
const player = await enter('13800000001');
const companion = await enter('13800000002');

const checkIn = async (who = player) => (await who.call(`${V3}/checkin`)).data;
const status = async (who = player) => (await who.get(`${V3}/checkinStatus`)).data;
const quota = async () => (await player.get(`${V3}/lotteryStatus`)).data.quota;
const draw = (request_id: string = randomUUID(), root = V3) => player.call(`${root}/lotteryDraw`, { request_id });

test('a day is checked in once, with its experience, draws and coupon', async () => {
  const [experience, coupons] = [player.person.experience, world.coupons.of(player.person).length];
  assert.equal((await draw()).msg, '今日抽奖次数不足');

  const first = await checkIn();
  assert.deepEqual([first.idempotent, first.streak_day, first.coupon_rewards.length], [false, 3, 1]);
  assert.deepEqual(await checkIn(), { ...first, idempotent: true });
  assert.deepEqual(
    [player.person.experience, world.coupons.of(player.person).length, await quota()],
    [experience + 30, coupons + 1, 3],
  );
});

test('a coupon that is still due comes with a further check-in', async () => {
  assert.equal((await status(companion)).coupon_reward_pending, true);
  const { idempotent, coupon_rewards } = await checkIn(companion);
  assert.deepEqual([idempotent, coupon_rewards.length], [true, 1]);
  assert.equal((await status(companion)).coupon_reward_pending, false);
});

test('a request is drawn once under either version, and its result is for its sender alone', async () => {
  const request_id = randomUUID();
  assert.equal((await player.get(`${V3}/lotteryResult`, { request_id })).code, 35_001);

  const { data } = await draw(request_id);
  assert.deepEqual((await draw(request_id, V2)).data, data);
  assert.deepEqual((await player.get(`${V2}/lotteryResult`, { request_id })).data, data);
  assert.equal((await companion.get(`${V3}/lotteryResult`, { request_id })).code, 35_001);
  assert.equal((await draw('')).code, 0);
  assert.deepEqual([world.wheel.drawsOf(player.person).length, await quota()], [1, 2]);
  assert.equal(world.coupons.bestFor(player.person, 100)?.id, data.coupon_rewards[0].id);
});

test('prizes arrive: a further draw, a gift in the bag, experience', async () => {
  const { bag } = world.giftBox(player.person);
  const roses = bag.get(1)!;
  const types = [];
  while (await quota()) types.push((await draw()).data.prize_type);
  assert.deepEqual([types, bag.get(1)], [['extra_quota', 'thanks', 'gift'], roses + 9]);

  world.clock.advance(DAY);
  await checkIn();
  const { experience } = player.person;
  await draw();
  assert.equal(player.person.experience, experience + 20);
});

test('draws end with their day, a round begins anew after seven days, and a streak after a gap', async () => {
  const days = [];
  for (const gap of [1, 1, 1, 1, 2]) {
    world.clock.advance(gap * DAY);
    assert.equal(await quota(), 0);
    await checkIn();
    const { streak_day, streak_total_days, cumulative_days, today } = await status();
    days.push([streak_day, streak_total_days, cumulative_days, today.coupon_rewards.length]);
  }
  assert.deepEqual(days, [
    [5, 5, 29, 0],
    [6, 6, 30, 1],
    [7, 7, 31, 1],
    [1, 8, 32, 0],
    [1, 1, 33, 0],
  ]);
});
