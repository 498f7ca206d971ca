export { EventsScreen as default } from '@/features/tournaments/centre/events-screen';
