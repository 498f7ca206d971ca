export { PersonalRegistrationLiveScreen as default } from '@/features/registration/personal/personal-signup-screen';
