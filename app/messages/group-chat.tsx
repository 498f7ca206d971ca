export { GroupChatScreen as default } from '@/features/messaging/groups/chat-screen';
