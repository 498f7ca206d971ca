export { SquareTagScreen as default } from '@/features/square/topic/square-tag-screen';
