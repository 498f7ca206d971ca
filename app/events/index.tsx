export { EventCenterHomeScreen as default } from '@/features/tournaments/centre/event-center-home-screen';
