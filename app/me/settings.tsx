export { MeSettingsScreen as default } from '@/features/me/settings/settings-screen';
