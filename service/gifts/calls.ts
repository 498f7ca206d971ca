import { type Asked, Refusal, page, text, whole } from '../frame/calls.ts';
import { timeText } from '../frame/times.ts';
import type { Person } from '../people/people.ts';
import type { Calls, World } from '../world.ts';
import {
  type GiftBox,
  add,
  findGift,
  freeIn,
  giftRecord,
  giftRecords,
  isUnlocked,
  receivedGifts,
  sumOf,
} from './gifts.ts';
import { paymentCalls } from './payment-calls.ts';

const BAG = 666;
const MOST_AT_ONCE = 9999;
const LEAST_WITHDRAWAL = 10;
const COINS_FOR_A_YUAN = 10;
const FEE_PERCENT = 5;
const PAGE = 10;

const bagRecords = ({ bag }: GiftBox) =>
  [...bag]
    .filter(([, count]) => count > 0)
    .map(([id, count]) => ({ ...giftRecord(findGift(id)!), money: 0, type: BAG, num: count }));

export function giftCalls(calls: Calls, { clock, people, wallet, levels, giftBox }: World) {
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
  function readGift({ user_id, gift_id, num }: Asked, me: Person) {
    const receiver = people.byId(whole(user_id));
    const gift = findGift(whole(gift_id));
    const count = whole(num);
    if (!receiver) throw new Refusal('收礼人不存在');
    if (receiver === me) throw new Refusal('不能给自己送礼物');
    if (receiver.blocked.has(me.id)) throw new Refusal('对方暂不接收你的礼物');
    if (!gift) throw new Refusal('礼物已下架');
    if (count < 1 || count > MOST_AT_ONCE) throw new Refusal('请选择礼物数量');
    return { receiver, gift, count, value: gift.price * count };
  }

  function hand({ receiver, gift, count, value }: ReturnType<typeof readGift>) {
    const box = giftBox(receiver);
    add(box.received, gift.id, count);
    box.income += value;
    receiver.charm += value;
  }

  signedIn.post('/api/gift/giftfouser', (asked, me) => {
    const sending = readGift(asked, me);
    const { gift, count, value } = sending;
    if (!isUnlocked(gift)) throw new Refusal('需要对应贵族后才能赠送');
    wallet.spend(me, value, `赠送礼物：${gift.title} × ${count}`);
    me.wealth += value;
    levels.grow(me, '赠送普通礼物', Math.floor(value / 10), 100);
    hand(sending);
    return { usermoney: me.money };
  });

  signedIn.post('/api/gift/giftfouser_bag', (asked, me) => {
    const sending = readGift(asked, me);
    const { bag } = giftBox(me);
    if ((bag.get(sending.gift.id) ?? 0) < sending.count) throw new Refusal('背包中的礼物数量不足');
    add(bag, sending.gift.id, -sending.count);
    hand(sending);
    return { usermoney: me.money };
  });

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
      gift_tixian_name: '礼物币',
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
