import type { NumberOrText } from '@/core/api/envelope';

import { completeGameOrderService, getGameMyOrder, processGameOrderRefund, updateGameOrderStatus } from '../api';
import { DIALOG_DANGER, type Look } from '../kit/action-dialog';
import { GameOrderStatus, type OrderChange, controlsOf } from './order-controls';
import { readOrderPage } from './records';

const GameOrderAction = { cancel: 1, refund: 2, complete: 3 } as const;

type Change = {
  title: string;
  message: string;
  look?: Look;
  done: string;
  send: (id: NumberOrText) => Promise<unknown>;
};

/** The lists in which an order may stand after it. */
const LEADS_TO: Record<OrderChange | 'review', number[]> = {
  serviceAccept: [GameOrderStatus.served, GameOrderStatus.completed],
  buyerRefund: [GameOrderStatus.waiting, GameOrderStatus.refunded],
  buyerComplete: [GameOrderStatus.completed],
  serviceRefund: [GameOrderStatus.refunded],
  serviceComplete: [GameOrderStatus.completed],
  review: [GameOrderStatus.completed],
};

/**
 * That an order has left its list proves nothing: the other side may have changed it too. Undefined for one that is
 * further down its list than the first page.
 */
export async function isCarriedOut(
  change: OrderChange | 'review',
  id: string,
  side: number,
): Promise<boolean | undefined> {
  const lists = Object.values(GameOrderStatus).map((status) => getGameMyOrder({ status, type: side }));
  const orders = (await Promise.all(lists)).flatMap((page) => readOrderPage(page, null).orders);
  const order = orders.find((one) => String(one.id) === id);
  return order && LEADS_TO[change].includes(order.status) && !controlsOf(order, side, null).buttons.includes(change);
}

export const ORDER_CHANGES: Record<OrderChange, Change> = {
  serviceAccept: {
    title: '确认接单',
    message: '你确认接单吗？',
    done: '接单成功',
    send: (id) => updateGameOrderStatus({ id, status: GameOrderStatus.served }),
  },
  buyerRefund: {
    title: '申请取消订单',
    message: '确认要申请退款吗？',
    done: '处理完毕',
    send: (id) => processGameOrderRefund({ id, type: GameOrderAction.cancel }),
  },
  buyerComplete: {
    title: '确认完成',
    message: '你确认已经订单完毕吗？',
    done: '处理完毕',
    send: (id) => processGameOrderRefund({ id, type: GameOrderAction.complete }),
  },
  serviceRefund: {
    title: '主动退款',
    message: '你确认要退款吗？',
    look: { icon: 'cash-refund', color: DIALOG_DANGER },
    done: '处理完毕',
    send: (id) => processGameOrderRefund({ id, type: GameOrderAction.refund }),
  },
  serviceComplete: {
    title: '完成服务',
    message: '确认该订单服务已经完成吗？',
    done: '服务完成，订单已结算',
    send: (id) => completeGameOrderService({ id }),
  },
};
