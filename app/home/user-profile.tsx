export { HomeUserProfileScreen as default } from '@/features/companions/profile/profile-screen';
