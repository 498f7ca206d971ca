export { TeamCreateScreen as default } from '@/features/teams/temporary/create/team-create-screen';
