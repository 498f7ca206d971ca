import { mergeRows } from '@/core/loading/rows';

import { MALL_PAGE_SIZE } from '../api';
import type { MallPageOf, MallProduct } from '../records';

export type ProductPages = MallPageOf<MallProduct>;

export const productId = (product: MallProduct) => product.id;

export const hasMoreProducts = ({ page, total }: ProductPages) => page * MALL_PAGE_SIZE < total;

/**
 * A new array makes the list report its end again. A page that leads nowhere therefore leaves the held one
 * in place, or the list would go on asking by itself.
 */
export function joinProductPages(next: ProductPages, held: ProductPages): ProductPages {
  const items = mergeRows(held.items, next.items, productId);
  const leadsNowhere = next.items.length === 0 || (next.page <= held.page && items.length <= held.items.length);
  return { ...next, items: leadsNowhere ? held.items : items };
}
