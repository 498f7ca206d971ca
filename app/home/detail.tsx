export { HomeDetailScreen as default } from '@/features/companions/lists/detail-screen';
