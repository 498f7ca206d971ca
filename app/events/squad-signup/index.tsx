export { PlatformSquadSignupPage as default } from '@/features/registration/squad/squad-signup-screen';
