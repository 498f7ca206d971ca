export { MyRegisteredEventsScreen as default } from '@/features/registration/mine/registered-events-screen';
