export { BlacklistScreen as default } from '@/features/me/people/blacklist-screen';
