export { MyOrderScreen as default } from '@/features/orders/my-orders/my-order-screen';
