export { MessagesStackLayout as default } from '@/features/messaging/messages-stack-layout';
