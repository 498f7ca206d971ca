/*
 * Turns products, cart lines, orders, after-sales and parcels into the plain snake_case objects
 * that mall calls answer with. Small builders are spread into larger ones: the record of a line
 * underlies cart, quote and order items, and the record of a parcel underlies both logistics
 * answers. No state is kept here. Optional times go out as 0 and absent texts as ''.
 */
import { type Asked, page, whole } from '../frame/calls.ts';
import { regionOf } from '../start/regions.ts';
import { REGION_IS_GONE } from './address-books.ts';
import type { CartLine } from './carts.ts';
import {
  AFTER_SALE_TEXTS,
  type AfterSale,
  CLOSED,
  type Order,
  PAID,
  RECEIVED,
  REFUNDED,
  REFUNDING,
  RETURNING,
  SHIPPED,
  TIME_TO_AUTO_RECEIPT,
  UNPAID,
} from './orders.ts';
import type { Parcel } from './parcels.ts';
import { canReturn } from './returns.ts';
import { type Line, type Product, amountOf } from './shelves.ts';

/**
 * The type accepts any number as a key, so the compiler won't notice a new status without a text
 * here; its status_text would be undefined.
 */
const STATUS_TEXTS: Record<number, string> = {
  [UNPAID]: '待付款',
  [PAID]: '待发货',
  [SHIPPED]: '待收货',
  [RECEIVED]: '已完成',
  [CLOSED]: '已关闭',
  [RETURNING]: '售后处理中',
  [REFUNDING]: '退款处理中',
  [REFUNDED]: '已退款',
};

const returnAddress = {
  return_contact: '商城售后仓',
  return_mobile: '13800000900',
  return_address: '浙江省杭州市萧山区鸿达路 88 号电商产业园 3 号库',
};

/**
 * A page_size read as 0 or less is raised to 1, so the list is never cut into pages of no size.
 */
export function itemsPage<T>(list: T[], asked: Asked) {
  const { data, current_page, total } = page(list, asked, Math.max(whole(asked.page_size, 20), 1));
  return { items: data, page: current_page, total };
}

/**
 * Sold-out variants count towards the price range: 299, 399 and a sold-out 499 give 299 to 499. At
 * least one variant is needed, because Math.min of nothing is Infinity.
 */
export function productRecord({ id, title, pictures, variants }: Product) {
  const prices = variants.map(({ price }) => price);
  return {
    id,
    title,
    cover_image: pictures[0] ?? '',
    price_min: Math.min(...prices),
    price_max: Math.max(...prices),
    in_stock: variants.some(({ stock }) => stock > 0),
  };
}

/**
 * The variants go out as they are, so a field added to Variant is published here too.
 */
export const productDetail = (product: Product) => ({
  ...productRecord(product),
  subtitle: product.subtitle,
  gallery: product.pictures,
  detail: product.detail,
  stock: product.variants.reduce((sum, { stock }) => sum + stock, 0),
  skus: product.variants,
});

const lineRecord = ({ product, variant, quantity }: Line) => ({
  sku_id: variant.id,
  cover_image: product.pictures[0] ?? '',
  product_title: product.title,
  sku_title: variant.title,
  quantity,
});

export const cartRecord = (line: CartLine) => ({
  ...lineRecord(line),
  cart_id: line.id,
  price: line.variant.price,
  stock: line.variant.stock,
  available: line.product.isOnSale,
});

/**
 * Both amounts agree while shipping is 0; a fee would have to be added to pay_amount as well.
 */
const amounts = (lines: Line[]) => ({ goods_amount: amountOf(lines), shipping_fee: 0, pay_amount: amountOf(lines) });

export const quoteRecord = (lines: Line[]) => ({
  items: lines.map((line) => ({ ...lineRecord(line), line_amount: amountOf([line]) })),
  ...amounts(lines),
});

/**
 * item_count adds up pieces, not lines: two lines of 1 and 2 pieces give 3.
 */
export const orderRecord = ({ no, status, lines, createdAt }: Order) => ({
  order_no: no,
  status,
  status_text: STATUS_TEXTS[status],
  items: lines.map((line) => ({ ...lineRecord(line), id: line.variant.id, unit_price: line.variant.price })),
  item_count: lines.reduce((sum, { quantity }) => sum + quantity, 0),
  created_at: createdAt,
  ...amounts(lines),
});

/**
 * The warehouse's address is held back, as empty texts, until a return is approved, and stays so
 * for a rejected one.
 */
export const afterSaleRecord = ({
  id,
  status,
  reason,
  evidence,
  remark,
  parcel,
  receivedAt,
  refundedAt,
}: AfterSale) => ({
  id,
  status,
  status_text: AFTER_SALE_TEXTS[status],
  reason,
  evidence_images: evidence,
  audit_remark: remark,
  ...(status === 'pending_review' || status === 'rejected'
    ? { return_contact: '', return_mobile: '', return_address: '' }
    : returnAddress),
  return_company: parcel?.company ?? '',
  return_tracking_no: parcel?.trackingNo ?? '',
  return_received_at: receivedAt ?? 0,
  refunded_at: refundedAt ?? 0,
});

/**
 * A failed refund matters only while the order is REFUNDING; once it is REFUNDED the flag is
 * ignored.
 */
function refundStatus({ status, hasRefundFailed }: Order) {
  if (status === REFUNDED) return 'SUCCESS';
  if (status === REFUNDING) return hasRefundFailed ? 'ERROR' : 'PROCESSING';
  return '';
}

export function orderDetail(order: Order, now: number) {
  const { address, parcel, afterSale } = order;
  // Looked up each time the detail is built, not remembered on the order.
  const isRegionValid = !!regionOf(address);
  return {
    ...orderRecord(order),
    payment_status: order.paidAt ? 1 : 0,
    expires_at: order.expiresAt,
    address: { ...address, region_valid: isRegionValid, region_error: isRegionValid ? '' : REGION_IS_GONE },
    paid_at: order.paidAt ?? 0,
    shipped_at: order.shippedAt ?? 0,
    received_at: order.receipt?.at ?? 0,
    tracking_no: parcel?.trackingNo ?? '',
    logistics_company: parcel?.company ?? '',
    can_return: canReturn(order, now),
    refund_status: refundStatus(order),
    after_sale: afterSale ? afterSaleRecord(afterSale) : null,
  };
}

/**
 * The checks run from the latest stage back, so a signature wins even when there are no traces.
 */
function stageOf({ signedAt, traces, tracking }: Parcel) {
  if (signedAt) return { delivery_status: 3, status_text: '已签收' };
  if (traces.length > 1) return { delivery_status: 2, status_text: '运输中' };
  if (traces.length === 1) return { delivery_status: 1, status_text: '已揽收' };
  return { delivery_status: 0, status_text: tracking === 'on' ? '等待揽收' : '已寄出' };
}

/**
 * synced_at takes the last trace, which relies on traces being kept oldest first.
 */
const parcelRecord = (parcel: Parcel) => ({
  ...stageOf(parcel),
  company: parcel.company,
  tracking_no: parcel.trackingNo,
  signed_at: parcel.signedAt ?? 0,
  synced_at: parcel.traces.at(-1)?.time ?? 0,
  sync_failed: parcel.tracking === 'failed',
  tracking_enabled: parcel.tracking !== 'off',
  traces: parcel.traces,
});

/**
 * The countdown starts at the signature and shows only while the order is SHIPPED. RETURNING
 * without a receipt means the return was asked for before receipt was confirmed, hence paused.
 */
export const logisticsRecord = ({ status, receipt }: Order, parcel: Parcel) => ({
  ...parcelRecord(parcel),
  auto_receive_at: status === SHIPPED && parcel.signedAt ? parcel.signedAt + TIME_TO_AUTO_RECEIPT : 0,
  auto_receive_paused: status === RETURNING && !receipt,
  received_source: receipt?.source ?? '',
});

export const returnLogisticsRecord = ({ id, status }: AfterSale, parcel: Parcel) => ({
  ...parcelRecord(parcel),
  after_sale_id: id,
  awaiting_inspection: status === 'return_shipped' && !!parcel.signedAt,
});
