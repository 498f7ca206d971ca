export { GroupDiscoverScreen as default } from '@/features/messaging/groups/discover-screen';
