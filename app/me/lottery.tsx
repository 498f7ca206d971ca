export { LotteryScreen as default } from '@/features/wallet/activity-page/activity-screen';
