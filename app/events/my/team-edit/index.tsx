export { MyTeamEditScreen as default } from '@/features/teams/temporary/team/my-team-edit-screen';
