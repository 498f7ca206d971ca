export { MallScreen as default } from '@/features/mall/catalogue/mall-screen';
