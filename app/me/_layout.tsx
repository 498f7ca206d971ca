export { MineStackLayout as default } from '@/features/me/mine-stack-layout';
