export { MallProductScreen as default } from '@/features/mall/catalogue/product-screen';
