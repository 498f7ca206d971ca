export { HomeSearchScreen as default } from '@/features/companions/search/search-screen';
