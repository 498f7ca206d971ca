export { PeipeiCenterScreen as default } from '@/features/orders/workspace/peipei-center-screen';
