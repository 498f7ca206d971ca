export { LegacySignupRedirect as default } from '@/features/registration/record/legacy-signup-redirect';
