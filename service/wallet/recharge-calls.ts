import { Refusal, whole } from '../frame/calls.ts';
import { tiers } from '../gifts/payment-calls.ts';
import type { Calls, World } from '../world.ts';

export function rechargeCalls({ signedIn }: Calls, { wallet, wechat, invitations }: World) {
  signedIn.post('/api/payment/wxpay_chong', (asked, me) => {
    const tier = tiers[whole(asked.id) - 1];
    if (!tier) throw new Refusal('充值档位不存在');
    const [yuan, diamonds, bonus] = tier;
    return wechat.openPayment({
      title: `充值 ${diamonds} 钻石`,
      yuan,
      onPaid: () => {
        wallet.earn(me, diamonds, '钻石充值');
        if (bonus) wallet.earn(me, bonus, '充值赠送');
        invitations.rewardRecharge(me, diamonds);
      },
    });
  });
}
