export { NetbarRecordsRoute as default } from '@/features/home-netbar/venue/records-screen';
