import { Refusal } from '@/core/errors';
import { getParamText } from '@/core/route-param';

import type { getMallCart, getMallProduct } from '../api';
import type { MallCartItem, MallProduct } from '../records';

export type MallCheckoutRouteParams = Partial<
  Record<'product_id' | 'sku_id' | 'quantity' | 'cart_ids', string | string[]>
>;

export type LineCalls = { getMallCart: typeof getMallCart; getMallProduct: typeof getMallProduct };

/** All lines that were read, and the `cart_id`s of those that are meant. */
export type CheckoutLines = { lines: MallCartItem[]; keys: string[] };

const DIRECT = 'direct';

/** The whole cart, or the one line of a purchase straight from the product page. */
export async function loadLines(params: MallCheckoutRouteParams, calls: LineCalls): Promise<CheckoutLines> {
  const productId = getParamText(params.product_id);
  if (productId) return { lines: [directLine(await calls.getMallProduct(productId), params)], keys: [DIRECT] };
  return { lines: await calls.getMallCart(), keys: getParamText(params.cart_ids).split(',').filter(Boolean) };
}

function directLine({ title, cover_image, skus }: MallProduct, params: MallCheckoutRouteParams): MallCartItem {
  const quantity = Number(getParamText(params.quantity)) || 1;
  const sku = skus.find(({ id }) => String(id) === getParamText(params.sku_id));
  if (!sku || sku.stock < Math.max(quantity, 1)) throw new Refusal('当前规格库存不足，请返回商品页重新选择');
  return {
    cart_id: DIRECT,
    sku_id: sku.id,
    quantity,
    product_title: title,
    sku_title: sku.title,
    cover_image,
    price: sku.price,
    stock: sku.stock,
    available: true,
  };
}
