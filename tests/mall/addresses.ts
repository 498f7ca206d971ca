export const mall = [
  '/mall',
  '/mall/1',
  '/mall/7',
  '/mall/cart',
  '/mall/orders',
  '/mall/order/M0000000045',
  '/mall/order/M0000000043',
  '/mall/order/M0000000032',
  '/mall/order/M0000000030',
];
