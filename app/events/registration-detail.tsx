export { RegistrationDetailScreen as default } from '@/features/registration/record/registration-detail-screen';
