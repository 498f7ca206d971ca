export { GroupCreateScreen as default } from '@/features/messaging/groups/create-screen';
