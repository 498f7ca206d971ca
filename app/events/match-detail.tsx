export { TournamentMatchDetailScreen as default } from '@/features/tournaments/watch/match-detail-screen';
