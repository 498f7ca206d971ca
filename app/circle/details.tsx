export { SquareDetailScreen as default } from '@/features/square/detail/detail-screen';
