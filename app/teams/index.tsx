export { PlatformTeamsPage as default } from '@/features/teams/platform/teams-screen';
