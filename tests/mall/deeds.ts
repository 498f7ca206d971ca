import type { Deed } from '../deeds.ts';

export const mall: Deed[] = [
  {
    name: 'a line leaves the cart',
    path: '/mall/cart',
    press: ['移除商品'],
    call: '**/cart/items/*/delete',
    mayRepeat: true,
  },
  { name: 'one more of a line', path: '/mall/cart', press: ['增加数量'], call: '**/cart/items/*', mayRepeat: true },
];
