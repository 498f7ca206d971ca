export { HomeScreen as default } from '@/features/home-netbar/home/home-screen';
