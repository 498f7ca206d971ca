export { FeedbackScreen as default } from '@/features/me/feedback/feedback-screen';
