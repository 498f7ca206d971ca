import { Refusal } from '../frame/calls.ts';
import type { Calls } from '../world.ts';

/** Price in yuan, diamonds, diamonds on top: clients promise "双倍" wherever there are any. A tier's id is its place, from 1. */
export const tiers = [
  [6, 60, 0],
  [30, 300, 300],
  [68, 680, 680],
  [128, 1280, 1280],
  [328, 3280, 3280],
  [648, 6480, 6480],
] as const;

export function paymentCalls({ open, signedIn }: Calls) {
  signedIn.post('/api/gift/chongzhilist', () =>
    tiers.map(([yuan, diamonds, bonus], index) => ({
      id: index + 1,
      money: yuan,
      xuni_money: diamonds,
      song_money: bonus,
      apple_product_id: `talvo.diamonds.${diamonds}`,
    })),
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
