export { homeLayout as default } from '@/features/home-netbar/home/home-layout';
