export { GroupInfoScreen as default } from '@/features/messaging/groups/info-screen';
