export { MessagesDetailScreen as default } from '@/features/messaging/inbox/messages-detail-screen';
