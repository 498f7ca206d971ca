export { TournamentProjectDetailScreen as default } from '@/features/tournaments/project/project-detail-screen';
