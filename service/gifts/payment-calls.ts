import { Refusal } from '../frame/calls.ts';
import type { Person } from '../people/person.ts';
import type { Calls } from '../world.ts';

type Tier = readonly [yuan: number, diamonds: number, bonus: number];

/** A tier's id is its place, from 1. */
export const tiers: readonly Tier[] = [
  [6, 60, 0],
  [30, 300, 300],
  [68, 680, 680],
  [128, 1280, 1280],
  [328, 3280, 3280],
  [648, 6480, 6480],
];

export const BONUS = '充值赠送';

/** Clients promise "首充双倍" wherever there is one: it comes with a tier's first recharge only, as the log tells. */
export const bonusFor = ({ entries }: Person, [, , bonus]: Tier) =>
  entries.some(({ description, amount }) => description === BONUS && amount === bonus) ? 0 : bonus;

export function paymentCalls({ open, signedIn }: Calls) {
  signedIn.post('/api/gift/chongzhilist', (_, me) =>
    tiers.map((tier, index) => {
      const [yuan, diamonds] = tier;
      return {
        id: index + 1,
        money: yuan,
        xuni_money: diamonds,
        song_money: bonusFor(me, tier),
        apple_product_id: `talvo.diamonds.${diamonds}`,
      };
    }),
  );

  const cannot = (reason: string) => () => {
    throw new Refusal(reason);
  };
  signedIn.post('/api/Payment/wxpay_chong_h5', cannot('本地服务没有接入微信支付，无法充值'));
  for (const call of [
    '/api/Payment/iphonepay',
    '/api/Payment/iphonepay_back',
    '/api/Payment/iphonepay_restore',
    '/api/payment/iphonepay_transaction_query',
  ]) {
    signedIn.post(call, cannot('本地服务没有接入苹果内购，无法充值'));
  }
  open.post('/api/gift/getApiTicketAction', cannot('本地服务没有接入微信'));
}
