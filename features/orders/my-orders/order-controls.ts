import type { NumberOrText } from '@/core/api/envelope';

import type { GameOrder } from './records';

export const GameOrderSide = { buyer: 1, seller: 2 } as const;
export const GameOrderStatus = { waiting: 0, served: 1, completed: 2, refunded: 3 } as const;

const NO_REFUND = 0;
const CANCELLATION_ASKED = 1;

/** What changes an order, and so is asked about first. */
export type OrderChange = 'serviceAccept' | 'buyerRefund' | 'buyerComplete' | 'serviceRefund' | 'serviceComplete';
export type OrderControl = OrderChange | 'orderAgain' | 'review';

type OrderState = Pick<GameOrder, 'status' | 'is_tui' | 'sell_id'>;
type Controls = { note?: string; buttons: OrderControl[] };

const NONE: Controls = { buttons: [] };

export function canCompleteServiceOrder(order: OrderState | null | undefined, userId?: NumberOrText | null): boolean {
  if (!order?.sell_id || userId === null || userId === undefined) return false;
  return order.status === GameOrderStatus.served && order.is_tui === NO_REFUND && order.sell_id === String(userId);
}

function buyerControls({ status, is_tui, p_time }: GameOrder): Controls {
  if (status === GameOrderStatus.served) return { buttons: ['buyerComplete'] };
  if (status === GameOrderStatus.completed)
    return { buttons: p_time === 0 ? ['orderAgain', 'review'] : ['orderAgain'] };
  if (status !== GameOrderStatus.waiting) return NONE;
  if (is_tui === NO_REFUND) return { note: '等待接单', buttons: ['buyerRefund'] };
  return is_tui === CANCELLATION_ASKED ? { note: '等待确认退款', buttons: [] } : NONE;
}

function sellerControls(order: GameOrder, userId: NumberOrText | null): Controls {
  if (order.status === GameOrderStatus.waiting) return { buttons: ['serviceAccept'] };
  if (order.status !== GameOrderStatus.served || order.is_tui !== NO_REFUND) return NONE;
  return { buttons: canCompleteServiceOrder(order, userId) ? ['serviceComplete', 'serviceRefund'] : ['serviceRefund'] };
}

/** What the foot of an order's card offers, from left to right. */
export function controlsOf(order: GameOrder, side: number, userId: NumberOrText | null): Controls {
  if (side === GameOrderSide.buyer) return buyerControls(order);
  return side === GameOrderSide.seller ? sellerControls(order, userId) : NONE;
}
