export { InviteRewardsScreen as default } from '@/features/wallet/income/invite-rewards-screen';
