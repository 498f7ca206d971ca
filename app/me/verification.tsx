export { VerificationScreen as default } from '@/features/me/verification/verification-screen';
