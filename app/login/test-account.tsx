export { TestAccountLoginScreen as default } from '@/shell/test-account-login-screen';
