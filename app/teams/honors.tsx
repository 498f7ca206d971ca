export { PlatformTeamHonorsPage as default } from '@/features/teams/platform/honors-screen';
