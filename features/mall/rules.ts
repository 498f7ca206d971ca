import { type NumberOrText, readText } from '@/core/api/envelope';
import { Refusal } from '@/core/errors';

import { formatMallDate, readMallTime } from './kit/format';
import type { MallAfterSale, MallCartItem, MallCheckoutItem, MallOrder } from './records';
import type { MallLogistics, MallReturnLogistics } from './shipments';

type Maybe<T> = T | null | undefined;

export const MALL_ORDER_STATUS = Object.freeze({
  PENDING_PAYMENT: 10,
  PENDING_SHIPMENT: 20,
  SHIPPED: 30,
  RECEIVED: 40,
  CLOSED: 50,
  AFTER_SALE: 60,
  REFUNDING: 70,
  REFUNDED: 80,
});

const { PENDING_PAYMENT, PENDING_SHIPMENT, SHIPPED, RECEIVED, CLOSED, AFTER_SALE, REFUNDING, REFUNDED } =
  MALL_ORDER_STATUS;

export const MALL_ORDER_STATUS_LABELS: Readonly<Record<number, string>> = Object.freeze({
  [PENDING_PAYMENT]: '待付款',
  [PENDING_SHIPMENT]: '待发货',
  [SHIPPED]: '待收货',
  [RECEIVED]: '已完成',
  [CLOSED]: '已关闭',
  [AFTER_SALE]: '售后处理中',
  [REFUNDING]: '退款处理中',
  [REFUNDED]: '已退款',
});

/** Seven days from receipt, the last moment included. */
const RETURN_WINDOW_MS = 604_800_000;

export const getMallOrderStatusLabel = (status: Maybe<NumberOrText>): string =>
  MALL_ORDER_STATUS_LABELS[Number(status)] ?? '状态更新中';

/** A paid order that has not been shipped is refunded whole. */
export const canCancelMallOrder = (order: Maybe<MallOrder>): boolean =>
  order?.status === PENDING_PAYMENT || order?.status === PENDING_SHIPMENT;

export const canConfirmMallOrder = (order: Maybe<MallOrder>): boolean => order?.status === SHIPPED;

export function canApplyMallReturn(order: Maybe<MallOrder>, now = Date.now()): boolean {
  if (!order?.can_return) return false;
  if (order.payment_status !== null && order.payment_status !== 1) return false;
  if (order.after_sale && order.after_sale.status !== 'rejected') return false;
  if (order.status !== RECEIVED) return order.status === SHIPPED;
  const sinceReceipt = now - readMallTime(order.received_at);
  return sinceReceipt >= 0 && sinceReceipt <= RETURN_WINDOW_MS;
}

export function getMallCancellationNotice(order: Maybe<Partial<MallOrder>>): string {
  switch (order?.status) {
    case CLOSED:
      return '订单已取消';
    case REFUNDED:
      return '服务端已确认整单退款成功，请在原支付账户核对到账记录';
    case REFUNDING:
      return order.refund_status === 'ERROR'
        ? '退款暂未完成，平台将继续核对处理，请稍后刷新'
        : '整单原路退款处理中，到账结果请以原支付账户为准';
    default:
      return '申请已提交，请刷新核对订单及退款状态';
  }
}

const RECEIPT_PHRASES = { auto: '系统已自动确认收货', manual: '已手动确认收货', '': '已确认收货' };

/** How the goods were, or will be, taken as received; "" where there is nothing to say. */
export function getMallReceiptNotice(logistics: Maybe<MallLogistics>, order?: Maybe<MallOrder>): string {
  const status = order?.status;
  const source = logistics?.received_source ?? '';
  if (status === CLOSED || status === REFUNDING || status === REFUNDED) return '';

  if (order && status === RECEIVED) {
    const deadline = formatMallDate(readMallTime(order.received_at) + RETURN_WINDOW_MS);
    return (
      RECEIPT_PHRASES[source] + (Number(order.received_at) > 0 ? `，售后申请截止 ${deadline}` : '，售后期限信息待核对')
    );
  }
  if (!order && source) return `${RECEIPT_PHRASES[source]}，确认后可在 7 天内申请售后`;

  const isPaused = logistics?.auto_receive_paused && (logistics.signed_at > 0 || logistics.auto_receive_at > 0);
  if (status === AFTER_SALE || isPaused) return '自动确认收货已暂停，售后处理不受影响';

  if (!logistics?.auto_receive_at || source || (order && status !== SHIPPED)) return '';
  return `预计于 ${formatMallDate(logistics.auto_receive_at)} 自动确认收货；未收到货可申请售后`;
}

export const getMallReturnTrackingStatus = (logistics: Maybe<MallReturnLogistics>): string =>
  logistics?.awaiting_inspection ? '退货已签收，等待平台验收' : logistics?.status_text || '查看退货配送进展';

/** Three lines, or "": nobody should post a parcel to part of an address. */
export function getMallReturnAddressText(afterSale: Maybe<MallAfterSale>): string {
  const lines = [afterSale?.return_contact, afterSale?.return_mobile, afterSale?.return_address].map(readText);
  return lines.every(Boolean) ? lines.join('\n') : '';
}

export const isMallCartItemBuyable = ({ available, stock }: MallCartItem) => available && stock > 0;

/** The chosen lines that can be bought, in the cart's order. */
export const pickMallCheckoutLines = (lines: MallCartItem[], cartIds: readonly string[]) =>
  lines.filter((line) => cartIds.includes(line.cart_id) && isMallCartItemBuyable(line));

export const buildMallCheckoutItems = (lines: MallCartItem[], cartIds: readonly string[]): MallCheckoutItem[] =>
  pickMallCheckoutLines(lines, cartIds).map(({ sku_id, quantity }) => ({ sku_id, quantity }));

export type MallRequestIdHolder = { current: string | null };

/** The same id for every attempt until it is cleared: by it the service knows an order that it has made already. */
export function getMallCheckoutRequestId(holder: MallRequestIdHolder, makeId: () => string): string {
  holder.current ||= makeId();
  if (!readText(holder.current)) throw new Refusal('商城下单请求编号生成失败');
  return holder.current;
}

export function clearMallCheckoutRequestId(holder: MallRequestIdHolder): void {
  holder.current = null;
}
