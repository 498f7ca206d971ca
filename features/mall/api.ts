import { onAccountChange } from '@/core/account/account-change';
import { accountGet, accountPost } from '@/core/api/account-call';
import type { NumberOrText } from '@/core/api/envelope';
import { type Fields, asId, asNumber, asRecord, firstText, orNull } from '@/core/api/readers';
import { getAdministrativeRegions } from '@/core/api/regions';
import { withTimeLimit } from '@/core/async';
import { Refusal } from '@/core/errors';

import {
  type MallAddressDraft,
  type MallCheckoutItem,
  type MallOrder,
  type MallPageOf,
  changesOf,
  readMallAddress,
  readMallAfterSale,
  readMallCartItem,
  readMallCatalog,
  readMallItems,
  readMallOrder,
  readMallProduct,
  readMallProductPage,
  readMallQuote,
} from './records';
import { readMallAfterSaleId, readMallExpressCompanies, readMallLogistics, readMallReturnLogistics } from './shipments';

export const MALL_API_ROOT = '/api/v2/mall';
export const MALL_PAGE_SIZE = 20;

/** The shop window is the same for everybody, and is never told who looks. */
const getPublic = (path: string, failed: string, query?: Fields) =>
  accountGet(`${MALL_API_ROOT}/${path}`, query, failed, { token: '' });

const CART = 'cart';
/** The one POST that changes nothing. */
const QUOTE = 'checkout/quote';
const CREATE_ORDER = 'orders/create';

/** On a dead line a change ends only after 15 s, for which no other page should have to wait. */
const LONGEST_WAIT_MS = 4_000;

/** What the account has changed, and the service not answered yet: how long the cart waits for it, and other pages. */
const changes = new Map<Promise<unknown>, Promise<unknown>>();
onAccountChange(() => changes.clear());

/**
 * What is read while a change is on its way may be older than that, and would be shown, or ordered, as it was before.
 * An order is awaited to its end: nobody should look for it in vain, and order again. So are the cart's own changes by
 * the cart: people order what it shows.
 */
async function requestMallData(path: string, method: 'GET' | 'POST', payload: Fields, failed: string) {
  const address = `${MALL_API_ROOT}/${path}`;
  if (method === 'GET') {
    await Promise.allSettled(path === CART ? changes.keys() : changes.values());
    return accountGet(address, payload, failed);
  }
  const change = accountPost(address, payload, failed);
  if (path === QUOTE) return change;
  const inTime = withTimeLimit(change, LONGEST_WAIT_MS, new Error('Too slow')).catch(() => {});
  const byOthers = path === CREATE_ORDER ? change : inTime;
  const byCart = path.startsWith(CART) ? change : byOthers;
  changes.set(byCart, byOthers);
  return change.finally(() => changes.delete(byCart));
}

const get = (path: string, failed: string, query: Fields = {}) => requestMallData(path, 'GET', query, failed);
const post = (path: string, failed: string, body: Fields = {}) => requestMallData(path, 'POST', body, failed);

const segment = encodeURIComponent;
const orderPath = (orderNo: string) => `orders/${segment(orderNo)}`;

export const getMallCatalog = () => getPublic('catalog', '商城分类加载失败').then(readMallCatalog);

export async function getMallProducts({ categoryId = 0, keyword = '', page = 1, pageSize = MALL_PAGE_SIZE } = {}) {
  const query = { category_id: categoryId, keyword, page, page_size: pageSize };
  return readMallProductPage(await getPublic('products', '商品列表加载失败', query), page);
}

export const getMallProduct = (id: string) =>
  getPublic(`products/${segment(id)}`, '商品暂不可查看').then(readMallProduct);

export const getMallRegions = getAdministrativeRegions;

export const getMallAddresses = async () =>
  readMallItems(await get('addresses', '收货地址加载失败')).map(readMallAddress);

/** The id of the saved address; "" where the reply names none. */
export async function saveMallAddress(address: MallAddressDraft): Promise<string> {
  const saved = asRecord(await post('addresses/save', '收货地址保存失败', address));
  return asId(saved?.id) || asId(saved?.address_id);
}

export const deleteMallAddress = (id: NumberOrText) => post(`addresses/${segment(id)}/delete`, '收货地址删除失败');

export const setMallDefaultAddress = (id: NumberOrText) => post(`addresses/${segment(id)}/default`, '默认地址设置失败');

export const getMallCart = async () => readMallItems(await get(CART, '购物车加载失败')).map(readMallCartItem);

export const addMallCartItem = ({ skuId, quantity = 1 }: { skuId: NumberOrText; quantity?: number }) =>
  post('cart/items', '加入购物车失败', { sku_id: skuId, quantity });

export const updateMallCartItem = (id: string, quantity: number) =>
  post(`cart/items/${segment(id)}`, '购物车数量更新失败', { quantity });

export const removeMallCartItem = (id: string) => post(`cart/items/${segment(id)}/delete`, '购物车商品移除失败');

export type MallCheckout = { addressId: NumberOrText; items: MallCheckoutItem[] };

/** Null where the reply holds no quote. */
export const getMallCheckoutQuote = ({ addressId, items }: MallCheckout) =>
  post(QUOTE, '结算金额核算失败', { address_id: addressId, items }).then(orNull(readMallQuote));

/** The number of the new order; "" where the reply names none. After a lost answer there may be an order too. */
export async function createMallOrder({ addressId, items, requestId }: MallCheckout & { requestId: string }) {
  const body = { address_id: addressId, items, request_id: requestId };
  const created = asRecord(await post(CREATE_ORDER, '订单创建失败', body));
  return firstText(created?.order_no, created?.orderNo);
}

export async function getMallOrders({ status = 0, page = 1, pageSize = MALL_PAGE_SIZE } = {}): Promise<
  MallPageOf<MallOrder>
> {
  const data = await get('orders', '订单列表加载失败', { status, page, page_size: pageSize });
  return { items: readMallItems(data).map(readMallOrder), page, total: asNumber(asRecord(data)?.total) };
}

/** Null where the reply holds no order. */
export const getMallOrder = (orderNo: string) =>
  get(orderPath(orderNo), '订单详情加载失败').then(orNull(readMallOrder));

export const getMallOrderLogistics = (orderNo: string) =>
  get(`${orderPath(orderNo)}/logistics`, '物流信息加载失败').then(readMallLogistics);

/** The pay parameters, unread: each channel has its own. */
export const createMallPayment = (orderNo: string, channel: string) =>
  post(`${orderPath(orderNo)}/pay`, '微信支付下单失败', { channel });

/** As much of the order as the reply tells. */
export const cancelMallOrder = (orderNo: string, reason = '用户取消订单') =>
  post(`${orderPath(orderNo)}/cancel`, '订单取消失败', { reason }).then(changesOf(readMallOrder));

export const confirmMallOrderReceived = (orderNo: string) => post(`${orderPath(orderNo)}/receive`, '确认收货失败');

export type MallReturnRequest = {
  orderNo: string;
  reasonType: 'quality' | 'other';
  reason: string;
  evidenceImages?: string[];
};

export const applyMallReturn = ({ orderNo, reasonType, reason, evidenceImages = [] }: MallReturnRequest) =>
  post(`${orderPath(orderNo)}/return`, '退货退款申请提交失败', {
    reason_type: reasonType,
    reason,
    evidence_images: evidenceImages,
  });

type Waybill = { orderNo: string; trackingNo: string };

/** As much of the after-sale as the reply tells. */
const submitWaybill = ({ orderNo, trackingNo }: Waybill, path: string, carrier: Fields) =>
  post(`${orderPath(orderNo)}/${path}`, '退货物流提交失败', { ...carrier, tracking_no: trackingNo }).then(
    changesOf(readMallAfterSale),
  );

export const submitMallReturnLogistics = (waybill: Waybill & { company: string }) =>
  submitWaybill(waybill, 'return-logistics', { company: waybill.company });

export const submitMallTrackedReturnLogistics = (waybill: Waybill & { companyCode: string }) =>
  submitWaybill(waybill, 'return-logistics/tracked', { company_code: waybill.companyCode });

export const getMallExpressCompanies = () =>
  get('express-companies', '承运公司加载失败').then(readMallExpressCompanies);

export async function getMallReturnLogistics(orderNo: string, afterSaleId: NumberOrText) {
  const id = readMallAfterSaleId(afterSaleId);
  if (id === null) throw new Refusal('售后编号无效');
  const data = await get(`${orderPath(orderNo)}/return-logistics/${id}/tracking`, '退货物流加载失败');
  return readMallReturnLogistics(data, id);
}
