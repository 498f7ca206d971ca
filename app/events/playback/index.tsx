export { EventsReplayScreen as default } from '@/features/tournaments/watch/replay-centre-screen';
