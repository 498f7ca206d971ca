export { GameCertificationScreen as default } from '@/features/orders/certification/games-screen';
