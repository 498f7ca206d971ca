export { CheckinScreen as default } from '@/features/wallet/activity-page/activity-screen';
