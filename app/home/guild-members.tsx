export { GuildMembersScreen as default } from '@/features/orders/guilds/members-screen';
