export { IndexRedirect as default } from '@/shell/start/index-redirect';
