export { GuildHallScreen as default } from '@/features/orders/guilds/hall-screen';
