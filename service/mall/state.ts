/*
 * Builds the mall's state and fills it with the sample shopper's cart, addresses and orders. All
 * parts share the one world clock and the same shelves, so sample lines point at the very products
 * on sale.
 */
import type { Ground } from '../ground.ts';
import { createAddressBooks } from './address-books.ts';
import { createCarts } from './carts.ts';
import { type OrderGround, createMallOrders } from './orders.ts';
import { createReturns } from './returns.ts';
import { sampleOrders } from './sample/orders.ts';
import { sampleProducts } from './sample/products.ts';
import { fillAddressBook, fillCart } from './sample/shopper.ts';
import { createShelves } from './shelves.ts';

export function mallState(world: Ground & OrderGround) {
  const shelves = createShelves(sampleProducts());
  const carts = createCarts();
  const addressBooks = createAddressBooks();
  const orders = createMallOrders(world);
  const returns = createReturns(world.clock);

  const player = world.people.named('小满不打野');
  fillCart(player, carts, shelves);
  fillAddressBook(player, addressBooks);
  // Comes after the address book is filled, because the orders copy addresses from it. Using the
  // same returns lets later after-sale ids follow the sample's.
  orders.all.push(...sampleOrders(player, addressBooks.of(player), shelves, returns));

  return { mall: { shelves, carts, addressBooks, orders, returns } };
}
