export { HomeLayout as default } from '@/features/home-netbar/home/home-layout';
