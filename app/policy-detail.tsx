export { PolicyDetailScreen as default } from '@/shell/policy-detail-screen';
