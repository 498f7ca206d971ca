export { EventsLayout as default } from '@/features/tournaments/events-layout';
