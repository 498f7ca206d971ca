export { PlatformSquadParticipationsPage as default } from '@/features/registration/mine/participations-screen';
