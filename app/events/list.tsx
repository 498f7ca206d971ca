export { TournamentListScreen as default } from '@/features/tournaments/tournament-list-screen';
