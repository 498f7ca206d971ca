import { type Asked, Refusal, page, text, whole } from '../frame/calls.ts';
import { timeText } from '../frame/times.ts';
import type { Person } from '../people/person.ts';
import { appConfig } from '../start/config-calls.ts';
import type { Calls, World } from '../world.ts';
import { BAG, bagRecords, freeIn, giftRecords, receivedGifts, sumOf } from './gifts.ts';
import type { GiftSource } from './giving.ts';
import { paymentCalls } from './payment-calls.ts';

const LEAST_WITHDRAWAL = 10;
const COINS_FOR_A_YUAN = 10;
const FEE_PERCENT = 5;
const PAGE = 10;

export function giftCalls(calls: Calls, { clock, people, giftBox, giveGift }: World) {
  const { signedIn } = calls;
  paymentCalls(calls);

  signedIn.post('/api/gift/liwulist', (_, me) => [
    ...giftRecords(),
    { id: BAG, name: '背包', data: bagRecords(giftBox(me)) },
  ]);

  signedIn.post('/api/gift/gift_user', (asked) => {
    const person = people.byId(whole(asked.user_id));
    if (!person) throw new Refusal('用户不存在');
    const { id, nickname, avatar, city } = person;
    return { userInfo: { id, nickname, avatar, city }, gift: page(receivedGifts(giftBox(person)), asked) };
  });

  /** Title and price that come along are the client's word; ours count. */
  const giveFrom =
    (source: GiftSource) =>
    ({ user_id, gift_id, num }: Asked, me: Person) => {
      const receiver = people.byId(whole(user_id));
      if (!receiver) throw new Refusal('收礼人不存在');
      giveGift(me, { receivers: [receiver], giftId: whole(gift_id), count: whole(num), source, scene: 'chat' });
      return { usermoney: me.money };
    };

  signedIn.post('/api/gift/giftfouser', giveFrom('wallet'));
  signedIn.post('/api/gift/giftfouser_bag', giveFrom('bag'));

  const feeOf = (amount: number) => (amount * FEE_PERCENT) / 100;

  signedIn.post('/api/gift/money', (asked, me) => {
    const box = giftBox(me);
    const rows = box.withdrawals.map(({ id, amount, way, from, status, remark, at }) => ({
      id,
      money: amount,
      type: way,
      name: '',
      pay_money: ((amount - feeOf(amount)) / COINS_FOR_A_YUAN).toFixed(2),
      shouxufei: feeOf(amount),
      is_check: status,
      lailu: from,
      remark,
      create_time: timeText(at),
    }));
    return {
      gift_money: freeIn(box),
      canWithdrawMoney: freeIn(box),
      freezeMoney: sumOf(box, 0, 3),
      yitixian: sumOf(box, 1),
      zong_money: box.income,
      gift_tixian_name: appConfig.gift_tixian_name,
      gift_tixian_bili: COINS_FOR_A_YUAN,
      tixian_shouxufei: FEE_PERCENT,
      list: page(rows, asked, PAGE).data,
    };
  });

  signedIn.post('/api/gift/money_ti', ({ ti_money, type, lailu }, me) => {
    const box = giftBox(me);
    const amount = Number(text(ti_money));
    if (!(amount >= LEAST_WITHDRAWAL)) throw new Refusal(`提现数量不能小于${LEAST_WITHDRAWAL}`);
    if (amount > freeIn(box)) throw new Refusal('提现数量大于可提现数量');
    const id = 1 + Math.max(0, ...box.withdrawals.map((withdrawal) => withdrawal.id));
    box.withdrawals.unshift({
      id,
      amount,
      way: whole(type, 2),
      from: text(lailu),
      status: 0,
      remark: '',
      at: clock.now(),
    });
    return { id };
  });

  signedIn.post('/api/gift/wx_package_info', () => {
    throw new Refusal('本地服务没有接入微信，无法确认收款');
  });
}
