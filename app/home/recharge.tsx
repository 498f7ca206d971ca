export { RechargeScreen as default } from '@/features/wallet/recharge/recharge-screen';
