import assert from 'node:assert/strict';
import { randomUUID } from 'node:crypto';
import { test } from 'node:test';

import { DAY } from '../frame/times.ts';
import { openService } from '../testing.ts';
import { REVIEW_TAKES } from './review.ts';

const OWNER = '/api/v1/netbar/owner';

const { world, enter } = await openService();
const owner = await enter('13800000003');
const venue = world.venues.own(owner.person);

const read = async (call: string, query = {}) => (await owner.get(`${OWNER}/${call}`, query)).data;
const restock = (prize_id: number, request_id = randomUUID()) =>
  owner.call(`${OWNER}/restock`, { prize_id, quantity: 5, request_id });
const liveStocks = () => world.lottery.poolOf(venue).prizes.map(({ stock }) => stock);

async function sendIn(prizes: object[]) {
  const { version_id } = (await owner.call(`${OWNER}/prize-draft`, { prizes })).data;
  return owner.call(`${OWNER}/prize-submit`, { version_id });
}

test('a version goes live after its review, and a prize keeps its stock through all of them', async () => {
  const [hour, coffee] = (await read('prizes')).versions[0].prizes;
  assert.equal((await sendIn([{ ...hour, probability_bp: 4999 }])).code, 0);
  assert.equal((await owner.call(`${OWNER}/prize-draft`, { prizes: [{ ...hour, id: 101 }] })).code, 0);

  await sendIn([hour, { ...coffee, id: 0, initial_stock: 3 }]);
  const request = randomUUID();
  const first = await restock(coffee.id, request);
  await restock(hour.id);
  world.clock.advance(REVIEW_TAKES);
  assert.deepEqual(liveStocks(), [505, 3]);
  assert.equal((await restock(coffee.id)).code, 62009);
  assert.deepEqual(await restock(coffee.id, request), first);

  await sendIn([hour, coffee]);
  world.clock.advance(REVIEW_TAKES);
  assert.deepEqual(liveStocks(), [505, 305]);
  const { pool, versions } = await read('prizes');
  const active = versions.filter(({ status }: { status: string }) => status === 'active');
  assert.deepEqual([active.length, active[0].id], [1, pool.active_version_id]);
});

test('a code is redeemed once, in time, and only where it was won', async () => {
  const [prize] = world.lottery.poolOf(venue).prizes;
  const win = (where = venue, at?: number) => world.lottery.note(owner.person, where, prize!, at).redemptionCode;
  const redeem = (redemption_code: string) => owner.call(`${OWNER}/redeem`, { redemption_code });

  const code = win();
  assert.equal((await redeem(code)).data.duplicate, false);
  assert.equal((await redeem(code)).data.duplicate, true);
  for (const refused of ['', win(world.venues.find(1)), win(venue, world.clock.now() - 8 * DAY)])
    assert.equal((await redeem(refused)).code, 0);
});

test('a withdrawal freezes its amount once, and only what is there', async () => {
  const withdraw = (amount: string, request_key: string = randomUUID()) =>
    owner.call(`${OWNER}/withdrawal`, { amount, request_key });
  const { balance } = await read('income');
  for (const amount of ['0', '-1', '1.234', '1e2', (balance + 0.01).toFixed(2)])
    assert.equal((await withdraw(amount)).code, 0, amount);

  assert.equal((await withdraw(String(balance), 'wd_1')).code, 200);
  assert.equal((await withdraw(String(balance), 'wd_1')).code, 200);
  assert.equal((await read('income')).balance, 0);
  world.clock.advance(REVIEW_TAKES);
  const { total, items } = await read('withdrawals');
  assert.deepEqual([total, items[0].status, items[1].status], [24, 'approved', 'pending']);
});
