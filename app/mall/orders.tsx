export { MallOrdersScreen as default } from '@/features/mall/orders/orders-screen';
