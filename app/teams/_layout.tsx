export { PlatformTeamLayout as default } from '@/features/teams/platform/platform-team-layout';
