import type { MallCartItem } from '../records';
import { isMallCartItemBuyable } from '../rules';

/** The lines as the service holds them, and the ids of those that are ticked. */
export type Cart = { lines: MallCartItem[]; selection: string[] };

const buyableIds = (lines: MallCartItem[]) => lines.filter(isMallCartItemBuyable).map((line) => line.cart_id);

export const withAllTicked = (lines: MallCartItem[]): Cart => ({ lines, selection: buyableIds(lines) });

/** Only the first load ticks lines; a later one unticks what can no longer be bought. */
export function keepSelection({ lines }: Cart, held: Cart): Cart {
  const buyable = buyableIds(lines);
  return { lines, selection: held.selection.filter((id) => buyable.includes(id)) };
}

export const untick = (cart: Cart, id: string): Cart => ({
  ...cart,
  selection: cart.selection.filter((one) => one !== id),
});

export const toggleItem = (cart: Cart, id: string): Cart =>
  cart.selection.includes(id) ? untick(cart, id) : { ...cart, selection: [...cart.selection, id] };

export function isAllTicked({ lines, selection }: Cart): boolean {
  const buyable = buyableIds(lines);
  return buyable.length > 0 && buyable.every((id) => selection.includes(id));
}

export const toggleAll = (cart: Cart): Cart =>
  isAllTicked(cart) ? { ...cart, selection: [] } : withAllTicked(cart.lines);

/** Where a step leads, or null where it can't be taken. A quantity above a fallen stock steps down to that stock. */
export function steppedQuantity(line: MallCartItem, step: 1 | -1): number | null {
  const target = step < 0 ? Math.min(line.quantity - 1, line.stock) : line.quantity + 1;
  return isMallCartItemBuyable(line) && Number.isInteger(target) && target >= 1 && target <= line.stock ? target : null;
}
