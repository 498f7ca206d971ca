export { EventPhotosScreen as default } from '@/features/tournaments/live/photo-wall-screen';
