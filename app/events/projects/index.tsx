export { TournamentProjectsScreen as default } from '@/features/tournaments/detail/tournament-projects-screen';
