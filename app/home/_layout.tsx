export { HomeLayout as default } from '@/features/companions/layouts/home-layout';
