export { GameCertificationApplyScreen as default } from '@/features/orders/certification/apply-screen';
