import { Refusal } from '../frame/calls.ts';

export type Variant = { id: number; title: string; price: number; stock: number };
export type Product = {
  id: number;
  categoryId: number;
  title: string;
  subtitle: string;
  detail: string;
  /** The cover first. */
  pictures: string[];
  /** One that was taken off the shelves lives on in carts and orders. */
  isOnSale: boolean;
  variants: Variant[];
};

/** So many pieces of one variant. */
export type Line = { product: Product; variant: Variant; quantity: number };

export type Shelves = ReturnType<typeof createShelves>;

/** Reckoned in fen, so that 3 × 19.90 is 59.70. */
export const amountOf = (lines: Line[]) =>
  lines.reduce((fen, { variant, quantity }) => fen + Math.round(variant.price * 100) * quantity, 0) / 100;

export function ensureCanBeBought({ product, variant, quantity }: Line) {
  if (quantity < 1) throw new Refusal('购买数量至少为 1 件');
  if (!product.isOnSale) throw new Refusal(`“${product.title}”已下架`);
  if (quantity > variant.stock) throw new Refusal(`“${product.title}”库存不足，仅剩 ${variant.stock} 件`);
}

export function createShelves(products: Product[]) {
  return {
    onSale: () => products.filter(({ isOnSale }) => isOnSale),

    line(variantId: number, quantity: number): Line {
      for (const product of products) {
        const variant = product.variants.find(({ id }) => id === variantId);
        if (variant) return { product, variant, quantity };
      }
      throw new Refusal('商品规格不存在');
    },
  };
}
