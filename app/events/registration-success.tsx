export { RegistrationSuccessScreen as default } from '@/features/registration/record/registration-success-screen';
