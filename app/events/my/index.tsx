export { EventsMyScreen as default } from '@/features/registration/mine/events-my-screen';
