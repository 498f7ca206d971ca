export const mall = ['/mall', '/mall/cart', '/mall/orders'];
