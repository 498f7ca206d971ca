export { MessagesLayout as default } from '@/features/messaging/inbox/messages-layout';
