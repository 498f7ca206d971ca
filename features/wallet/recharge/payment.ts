import type { AccountSessionGuard } from '@/core/account/guard';
import type { CataloguePlan } from '@/core/commerce/recharge-catalogue';
import type { Deeds } from '@/core/deeds';
import { Refusal } from '@/core/errors';
import type { WechatAppPayParams } from '@/core/platform/wechat-native';

import { hasGrownBy } from './recharge';
import { type PayResult, UNANSWERED } from './wechat-app-pay';

const BONUS_CHANGED = '该档位的首充奖励已更新，请核对后再支付';

export type RechargeMeans = {
  payments: Deeds<'pay', PayResult>;
  account: Pick<AccountSessionGuard, 'beginAccountSessionRead'>;
  readBalance: () => Promise<string>;
  /** Anew, also for the page. */
  readTiers: () => Promise<CataloguePlan[]>;
  prepare: (planId: string) => Promise<WechatAppPayParams>;
  payInWechat: (params: WechatAppPayParams, takeLateSuccess: () => void) => Promise<PayResult>;
  /** Of the tier that has been paid for. */
  endBonus: (planId: string) => void;
  /** On whichever page is seen by then. */
  showBalance: () => void;
  /** Of a payment whose end had been told without it. */
  tellLateSuccess: () => void;
};

/** Pays for a tier in the WeChat app. Where WeChat's answer is lost, or never came, the balance tells. */
export function createRecharge({ payments, account, ...means }: RechargeMeans) {
  return function pay(plan: CataloguePlan) {
    const ticket = account.beginAccountSessionRead();
    let before = '';
    let isTold = false;
    return payments.run('pay', {
      prepare: async () => {
        // Where these can't be read one may pay all the same, and nothing tells later.
        const [params, balance, tiers] = await Promise.all([
          means.prepare(plan.id),
          means.readBalance().catch(() => ''),
          means.readTiers().catch(() => []),
        ]);
        // Another device may have used it up.
        if (tiers.some(({ id, bonus }) => id === plan.id && bonus !== plan.bonus)) throw new Refusal(BONUS_CHANGED);
        before = balance;
        return params;
      },
      send: async (params) => {
        // Nobody would expect WeChat over another page.
        if (!payments.isSeen()) return { status: 'cancelled' };
        return means.payInWechat(params, () => {
          if (isTold || account.beginAccountSessionRead() !== ticket) return;
          means.endBonus(plan.id);
          // The words for its silence are no longer true.
          payments.forget();
          means.tellLateSuccess();
        });
      },
      take: ({ status }) => void (status === 'cancelled' || means.showBalance()),
      // What was paid may be credited late.
      isDone: async () => hasGrownBy(plan, before, await means.readBalance()) || undefined,
      done: (result) => {
        if (result?.status === 'cancelled') return '';
        isTold = true;
        means.endBonus(plan.id);
        return '充值成功';
      },
      failed: UNANSWERED,
      doubt: '可能已经到账，请核对余额后再试',
    });
  };
}
