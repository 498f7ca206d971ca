export { IndexRedirect as default } from '@/shell/index-redirect';
