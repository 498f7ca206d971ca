export { ReplayDetailRedirect as default } from '@/features/tournaments/watch/replay-detail-redirect';
