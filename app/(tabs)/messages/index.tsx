export { MessagesScreen as default } from '@/features/messaging/inbox/messages-screen';
