export { GameCertificationLayout as default } from '@/features/orders/certification/certification-layout';
