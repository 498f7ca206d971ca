export { MallCheckoutScreen as default } from '@/features/mall/checkout/checkout-screen';
