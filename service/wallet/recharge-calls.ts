import { Refusal, whole } from '../frame/calls.ts';
import { BONUS, bonusFor, tiers } from '../gifts/payment-calls.ts';
import type { Calls, World } from '../world.ts';

export function rechargeCalls({ signedIn }: Calls, { wallet, wechat, invitations }: World) {
  signedIn.post('/api/payment/wxpay_chong', (asked, me) => {
    const tier = tiers[whole(asked.id) - 1];
    if (!tier) throw new Refusal('充值档位不存在');
    const [yuan, diamonds] = tier;
    return wechat.openPayment({
      title: `充值 ${diamonds} 钻石`,
      yuan,
      onPaid: () => {
        const bonus = bonusFor(me, tier);
        wallet.earn(me, diamonds, '钻石充值');
        if (bonus) wallet.earn(me, bonus, BONUS);
        invitations.rewardRecharge(me, diamonds);
      },
    });
  });
}
