import assert from 'node:assert/strict';
import { test } from 'node:test';

import { toCents } from '../people/wallet.ts';
import { openService } from '../testing.ts';

const { world, post, enter } = await openService();
const player = await enter('13800000001');
const coach = await enter('13800000002');

const overview = async () => (await player.call('/api/Share/myFx')).data;

async function signInByCode(mobile: string, daren_id: unknown) {
  world.smsCodes.set(mobile, '1234');
  return (await post('/api/login/mobileLogin', { mobile, code: '1234', daren_id })).data;
}

async function coinLog(type: number) {
  const pages = await Promise.all([1, 2, 3].map((page) => coach.call('/api/user/gifmoney_log', { type, page })));
  return pages.flatMap(({ data }) => data.data);
}

test('whoever registers by the link joins the list and brings the reward, once', async () => {
  const [{ url, reguser }, money] = [await overview(), player.person.money];
  const inviter = new URL(url).searchParams.get('daren_id');
  const { user_id } = await signInByCode('13700000001', inviter);
  await signInByCode('13700000001', inviter);
  await signInByCode('13700000002', user_id + 1);

  assert.equal((await player.call('/api/Share/myFans', { page: 1 })).data[0].id, user_id);
  assert.deepEqual([reguser, (await overview()).reguser, player.person.money], [23, 24, money + 20]);
  assert.equal(world.people.byMobile('13700000002')!.money, 100);
});

test("a friend's recharge brings its share once it is paid, and not of the bonus", async () => {
  const earned = async () => (await coach.call('/api/Share/myFx')).data.regchong;
  const { prepayId } = (await player.call('/api/payment/wxpay_chong', { id: '2' })).data;
  assert.equal(await earned(), 0);
  await Promise.all([1, 2].map(() => post('/local-wechat/pay', { prepayId })));
  assert.equal(await earned(), 15);
  const [{ description, money, nickname }] = await coinLog(0);
  assert.deepEqual([description, money, nickname], ['好友充值奖励', 15, '小满不打野']);
});

test("only a tier's first recharge is doubled, and no further one is promised to be", async () => {
  const promised = async () => (await coach.call('/api/gift/chongzhilist')).data.map((tier: any) => tier.song_money);
  const earned = [];
  for (const id of ['3', '3', '4']) {
    const { money } = coach.person;
    await post('/local-wechat/pay', (await coach.call('/api/payment/wxpay_chong', { id })).data);
    earned.push(coach.person.money - money);
  }
  assert.deepEqual(earned, [1360, 680, 2560]);
  assert.deepEqual(await promised(), [0, 300, 0, 0, 3280, 6480]);
});

test('the coin log adds up to the income, with gifts, orders and deductions', async () => {
  await player.call('/api/gift/giftfouser', { user_id: coach.id, gift_id: 3, num: 2 });
  const served = world.orders.all.find(({ status, companion }) => status === 1 && companion.person === coach.person)!;
  world.orders.complete(served);

  const lines = await coinLog(0);
  const sum = toCents(lines.reduce((total, { money }) => total + money, 0));
  assert.equal(sum, (await coach.call('/api/gift/money')).data.zong_money);
  assert.match(lines[0].description, /^陪玩收入/);
  assert.deepEqual([lines[1].nickname, lines[1].income_detail.receiver_income], ['小满不打野', 104]);
  assert.ok(lines.some(({ money }) => money < 0));
  assert.deepEqual(await coinLog(4), lines);
});
