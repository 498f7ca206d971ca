export { HomeLayout as default } from '@/features/companions/home-layout';
