import { formatAmount } from '@/core/amount';
import type { CataloguePlan } from '@/core/commerce/recharge-catalogue';

import type { RechargePayPhase } from './recharge';

const PHASE_LABELS = { opening: '正在打开支付', waiting: '等待 Apple 支付结果', verifying: '正在确认到账' };

/** Only a tier of Apple's store has a price text of its own. */
export const readPriceLabel = (plan: CataloguePlan) => plan.displayPrice ?? `¥ ${formatAmount(plan.price)}`;

export function readRechargeSubmitLabel(payPhase: RechargePayPhase, selectedPlan?: CataloguePlan): string {
  if (payPhase !== 'idle') return PHASE_LABELS[payPhase];
  if (!selectedPlan) return '支付';
  return `支付 ${selectedPlan.displayPrice ?? `¥${formatAmount(selectedPlan.price)}`}`;
}
