export { MineEditScreen as default } from '@/features/me/profile/edit-screen';
