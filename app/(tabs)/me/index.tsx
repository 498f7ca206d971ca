export { MeScreen as default } from '@/features/me/tab/me-screen';
