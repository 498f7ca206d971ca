export { MallCartScreen as default } from '@/features/mall/cart/cart-screen';
