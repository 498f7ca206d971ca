export { HomeGameCategoriesScreen as default } from '@/features/companions/lists/categories-screen';
