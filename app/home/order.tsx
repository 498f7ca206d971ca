export { HomeOrderDetailScreen as default } from '@/features/orders/booking/service-screen';
