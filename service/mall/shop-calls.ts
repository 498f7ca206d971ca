/*
 * Registers the calls for browsing goods, filling the cart and keeping addresses. The catalogue
 * and products are open to everybody, while cart and address calls receive the signed-in person
 * and look things up under that person. Handlers read the raw input with whole and text, leave the
 * work to the shared mall state, and shape goods and cart lines through the records.
 */
import { Refusal, text, whole } from '../frame/calls.ts';
import type { Calls, World } from '../world.ts';
import { cartRecord, itemsPage, productDetail, productRecord } from './records.ts';
import { categories } from './sample/products.ts';

/** All before an order: the goods, the cart and the address book. */
export function shopCalls({ open, signedIn }: Calls, { mall: { shelves, carts, addressBooks } }: World) {
  open.get('/api/v2/mall/catalog', () => ({ categories }));

  open.get('/api/v2/mall/products', (asked) => {
    // A category of 0 means no filter, and an empty keyword matches each title, since every string
    // includes ''.
    const [category, keyword] = [whole(asked.category_id), text(asked.keyword).toLowerCase()];
    const found = shelves
      .onSale()
      .filter(
        ({ categoryId, title }) => (!category || categoryId === category) && title.toLowerCase().includes(keyword),
      );
    return itemsPage(found.map(productRecord), asked);
  });

  open.get('/api/v2/mall/products/:id', (asked) => {
    // Searching only what is on sale gives a withdrawn product the same refusal as an unknown id.
    const product = shelves.onSale().find(({ id }) => id === whole(asked.id));
    if (!product) throw new Refusal('商品不存在或已下架');
    return productDetail(product);
  });

  signedIn.get('/api/v2/mall/cart', (_, me) => ({ items: carts.of(me).map(cartRecord) }));
  // The line is looked up first, so an unknown variant is refused before the cart is touched.
  signedIn.post('/api/v2/mall/cart/items', ({ sku_id, quantity }, me) =>
    carts.add(me, shelves.line(whole(sku_id), whole(quantity))),
  );
  signedIn.post('/api/v2/mall/cart/items/:id', ({ id, quantity }, me) =>
    carts.setQuantity(carts.find(me, whole(id)), whole(quantity)),
  );
  signedIn.post('/api/v2/mall/cart/items/:id/delete', ({ id }, me) => carts.takeOut(me, [carts.find(me, whole(id))]));

  signedIn.get('/api/v2/mall/addresses', (_, me) => ({ items: addressBooks.of(me) }));
  signedIn.post('/api/v2/mall/addresses/save', (asked, me) => ({ id: addressBooks.save(me, asked).id }));
  signedIn.post('/api/v2/mall/addresses/:id/delete', ({ id }, me) =>
    addressBooks.remove(me, addressBooks.find(me, whole(id))),
  );
  signedIn.post('/api/v2/mall/addresses/:id/default', ({ id }, me) =>
    addressBooks.makeDefault(me, addressBooks.find(me, whole(id))),
  );
}
