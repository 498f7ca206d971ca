export { HomePhotosScreen as default } from '@/features/orders/booking/photos-screen';
