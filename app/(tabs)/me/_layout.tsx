export { MeLayout as default } from '@/features/me/tab/me-layout';
