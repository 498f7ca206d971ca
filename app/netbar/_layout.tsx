export { NetbarLayout as default } from '@/features/home-netbar/netbar-layout';
