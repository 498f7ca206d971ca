export { MeFollowsScreen as default } from '@/features/me/people/follows-screen';
