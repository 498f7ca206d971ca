export { PolicyDetailScreen as default } from '@/shell/policies/policy-detail-screen';
