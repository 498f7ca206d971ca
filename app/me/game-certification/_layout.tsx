export { GameCertificationLayout as default } from '@/features/orders/certification/layout';
