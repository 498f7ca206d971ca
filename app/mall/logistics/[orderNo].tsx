export { MallLogisticsScreen as default } from '@/features/mall/logistics/logistics-screen';
