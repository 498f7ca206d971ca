export { DiamondDetailScreen as default } from '@/features/wallet/recharge/diamond-detail-screen';
