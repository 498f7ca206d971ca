export { MineOutfitScreen as default } from '@/features/me/outfits/outfit-screen';
