export { SquareScreen as default } from '@/features/square/feed/square-screen';
