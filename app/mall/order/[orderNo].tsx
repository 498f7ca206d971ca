export { MallOrderDetailScreen as default } from '@/features/mall/order/order-screen';
