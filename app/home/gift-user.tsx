export { GiftUserScreen as default } from '@/features/companions/profile/gift-user-screen';
