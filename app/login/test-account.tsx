export { TestAccountLoginScreen as default } from '@/shell/login/test-account-login-screen';
