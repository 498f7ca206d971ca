export { MyNetbarScreen as default } from '@/features/netbar-owner/hub/hub-screen';
