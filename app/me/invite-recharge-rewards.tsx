export { InviteRechargeRewardsScreen as default } from '@/features/wallet/income/coin-log-screen';
