import assert from 'node:assert/strict';
import { test } from 'node:test';

import { openService } from '../testing.ts';

const { world, enter } = await openService();
const player = await enter('13800000001');
const coach = await enter('13800000002');

const balance = async () => (await player.call('/api/User/index')).data.userinfo.money as number;
const income = async () => (await coach.call('/api/gift/money')).data.canWithdrawMoney as number;
const logged = async () => {
  const pages = [1, 2, 3].map((page) => player.call('/api/user/money_log', { page }));
  const rows = (await Promise.all(pages)).flatMap(({ data }) => data.data);
  return rows.reduce((sum, { money }) => sum + Number(money), 0);
};

test('a gift costs what the catalogue says, once a request id, and never more than there is', async () => {
  const [before, earned] = [await balance(), await income()];
  const give = (gift: object) =>
    player.call('/api/gift/giftfouser', { user_id: coach.id, num: 1, gift_money: 0, ...gift });

  const sent = { gift_id: 3, num: 2, request_id: 'cake-for-a-coach' };
  const replies = await Promise.all([give(sent), give(sent)]);
  assert.deepEqual(
    replies.map(({ data }) => data.usermoney),
    [before - 104, before - 104],
  );
  assert.equal(await income(), earned + 104);

  for (const gift of [{ gift_id: 7, num: 2 }, { gift_id: 3, num: -5 }, { gift_id: 22 }, { gift_id: 999 }]) {
    const { code, msg } = await give(gift);
    assert.equal(code, 0);
    assert.match(msg, /^余额不足$|数量|贵族|下架/);
  }
  assert.equal(await balance(), before - 104);
  assert.equal(await logged(), before - 104);
});

test('what is being withdrawn is not there a second time', async () => {
  const free = await income();
  const withdraw = () => coach.call('/api/gift/money_ti', { ti_money: free, type: 2, lailu: 'app' });
  assert.equal((await withdraw()).code, 1);
  assert.equal(await income(), 0);
  assert.equal((await withdraw()).code, 0);
});

test('a balance stays in whole cents, and can be spent to the last one', () => {
  const person = world.people.add({ mobile: '13700000000', nickname: '零钱' });
  for (const amount of [0.1, 0.2, 1 / 3]) world.wallet.earn(person, amount, '红包');
  assert.deepEqual([person.money, person.entries[0]!.amount], [0.63, 0.33]);
  world.wallet.spend(person, 0.07 * 9, '红包');
  assert.equal(person.money, 0);
});

test('a profile carries the gifts that were received', async () => {
  const { giftlog, giftCount } = (await player.call('/api/index/GetUser', { user_id: coach.id })).data.userinfo;
  assert.ok(giftlog.length > 0 && giftCount >= giftlog.length);
});
