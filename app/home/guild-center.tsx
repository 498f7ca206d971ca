export { GuildCenterScreen as default } from '@/features/orders/guilds/centre-screen';
