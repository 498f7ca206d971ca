import type { NumberOrText } from '@/core/api/envelope';
import {
  type Fields,
  type Reader,
  asFlag,
  asId,
  asNumber,
  asNumberOrText,
  asRecord,
  asRecords,
  asText,
  asTexts,
  listOf,
  orNull,
  recordOf,
} from '@/core/api/readers';
import { Refusal } from '@/core/errors';

/** Yuan as the service wrote them, for `formatMallPrice`: a missing price is "", and so never free. */
const asPrice = asText;

/** For `formatMallDate`; the service's 0 for "not yet" is "". */
const asTime = (value: unknown): NumberOrText => (Number(value) === 0 ? '' : asNumberOrText(value));

/** On unless the service says false in so many words. */
const unlessFalse = (value: unknown) => value !== false;

function requireRows(list: unknown, broken: string): Fields[] {
  if (!Array.isArray(list)) throw new Refusal(broken);
  return asRecords(list);
}

/** The rows of a list that comes bare or under `key`. */
export const readMallItems = (data: unknown, key = 'items'): Fields[] =>
  requireRows(Array.isArray(data) ? data : asRecord(data)?.[key], '商城数据格式异常，请重新加载');

/** Only the fields that a reply names, to be laid over the record that is held. */
export const changesOf =
  <T extends object>(read: Reader<T>): Reader<Partial<T>> =>
  (data) => {
    const sent = asRecord(data) ?? {};
    const isSent = (name: string) => sent[name] !== undefined && sent[name] !== null;
    return Object.fromEntries(Object.entries(read(sent)).filter(([name]) => isSent(name))) as Partial<T>;
  };

const readCategory = recordOf({ id: asNumber, title: asText });
export type MallCategory = ReturnType<typeof readCategory>;

export const readMallCatalog = (data: unknown) => ({
  categories: requireRows(asRecord(data)?.categories, '商品分类数据异常').map(readCategory),
});

const readSku = recordOf({
  id: asNumberOrText,
  title: asText,
  /** "" where the variant has no price of its own. */
  price: (value) => (value === 0 ? '' : asPrice(value)),
  stock: asNumber,
});
export type MallSku = ReturnType<typeof readSku>;

/** A list gives the first six fields, the product's own page all but `in_stock`. */
const readProduct = recordOf({
  id: asId,
  title: asText,
  cover_image: asText,
  price_min: asPrice,
  price_max: asPrice,
  in_stock: asFlag,
  subtitle: asText,
  gallery: asTexts,
  detail: asText,
  stock: asNumber,
  skus: listOf(readSku),
});
export type MallProduct = ReturnType<typeof readProduct>;

export function readMallProduct(data: unknown): MallProduct {
  requireRows(asRecord(data)?.skus, '商品资料暂时无法读取');
  return readProduct(data);
}

export type MallPageOf<T> = { items: T[]; page: number; total: number };

export function readMallProductPage(data: unknown, asked: number): MallPageOf<MallProduct> {
  const { items, page, total } = asRecord(data) ?? {};
  return {
    items: requireRows(items, '商品列表数据异常').map(readProduct),
    page: asNumber(page) || asked,
    total: asNumber(total),
  };
}

export const readMallCartItem = recordOf({
  cart_id: asText,
  sku_id: asNumberOrText,
  quantity: asNumber,
  product_title: asText,
  sku_title: asText,
  cover_image: asText,
  price: asPrice,
  stock: asNumber,
  available: unlessFalse,
});
export type MallCartItem = ReturnType<typeof readMallCartItem>;

export type MallCheckoutItem = Pick<MallCartItem, 'sku_id' | 'quantity'>;

const receiver = {
  receiver_name: asText,
  mobile: asText,
  province_code: asText,
  province_name: asText,
  city_code: asText,
  city_name: asText,
  district_code: asText,
  district_name: asText,
  detail_address: asText,
};

export const readMallAddress = recordOf({ id: asNumberOrText, ...receiver, is_default: asFlag });
export type MallAddress = ReturnType<typeof readMallAddress>;

/** What is saved: codes without their names, and an id only for an address that is there. */
export type MallAddressDraft = Omit<MallAddress, 'id' | `${string}_name`> & {
  id?: NumberOrText;
  receiver_name: string;
};

const goods = { cover_image: asText, product_title: asText, sku_title: asText, quantity: asNumber };
const amounts = { goods_amount: asPrice, shipping_fee: asPrice, pay_amount: asPrice };

const readQuoteItem = recordOf({ sku_id: asText, ...goods, line_amount: asPrice });
export type MallQuoteItem = ReturnType<typeof readQuoteItem>;

export const readMallQuote = recordOf({
  /** Null where the quote lists nothing of its own. */
  items: (value) => (Array.isArray(value) ? listOf(readQuoteItem)(value) : null),
  ...amounts,
});
export type MallQuote = ReturnType<typeof readMallQuote>;

export const readMallAfterSale = recordOf({
  id: asText,
  status: asText,
  status_text: asText,
  reason: asText,
  evidence_images: asTexts,
  audit_remark: asText,
  return_contact: asText,
  return_mobile: asText,
  return_address: asText,
  return_company: asText,
  return_tracking_no: asText,
  return_received_at: asTime,
  refunded_at: asTime,
});
export type MallAfterSale = ReturnType<typeof readMallAfterSale>;

const readOrderItem = recordOf({ id: asText, ...goods, unit_price: asPrice });
export type MallOrderItem = ReturnType<typeof readOrderItem>;

export const readMallOrder = recordOf({
  order_no: asText,
  status: asNumber,
  status_text: asText,
  /** 1 is paid. Null only where the field is left out: the service's own null says "not paid". */
  payment_status: (value) => (value === undefined ? null : asNumber(value)),
  items: listOf(readOrderItem),
  item_count: asNumber,
  ...amounts,
  address: recordOf({ ...receiver, region_valid: unlessFalse, region_error: asText }),
  created_at: asTime,
  expires_at: asTime,
  paid_at: asTime,
  shipped_at: asTime,
  received_at: asTime,
  tracking_no: asText,
  logistics_company: asText,
  can_return: unlessFalse,
  refund_status: asText,
  after_sale: orNull(readMallAfterSale),
});
export type MallOrder = ReturnType<typeof readMallOrder>;
