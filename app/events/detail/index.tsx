export { EventDetailScreen as default } from '@/features/tournaments/detail/event-detail-screen';
