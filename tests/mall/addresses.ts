export const mall = [
  '/mall',
  '/mall/1',
  '/mall/7',
  '/mall/cart',
  '/mall/checkout?product_id=5&sku_id=502&quantity=1',
  '/mall/orders',
  '/mall/order/M0000000045',
  '/mall/order/M0000000043',
  '/mall/order/M0000000032',
  '/mall/order/M0000000030',
  '/mall/logistics/M0000000043',
  '/mall/logistics/M0000000030?direction=return&afterSaleId=4',
];
