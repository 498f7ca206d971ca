export { NetbarDetailRoute as default } from '@/features/home-netbar/venue/venue-screen';
