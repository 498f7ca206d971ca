export { UnknownAddress as default } from '@/shell/unknown-address';
