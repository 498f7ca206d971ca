export { HomeSettlementScreen as default } from '@/features/orders/booking/settlement-screen';
