export { PublishScreen as default } from '@/features/square/publish/publish-screen';
