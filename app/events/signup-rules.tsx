export { SignupRulesScreen as default } from '@/features/registration/record/signup-rules-screen';
