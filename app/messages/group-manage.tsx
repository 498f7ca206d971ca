export { GroupManageScreen as default } from '@/features/messaging/groups/manage-screen';
