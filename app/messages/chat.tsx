export { MessageChatScreen as default } from '@/features/messaging/chat/chat-screen';
