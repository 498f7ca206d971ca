export { WithdrawScreen as default } from '@/features/wallet/income/withdraw-screen';
