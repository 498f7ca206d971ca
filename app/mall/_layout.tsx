export { MallLayout as default } from '@/features/mall/mall-layout';
