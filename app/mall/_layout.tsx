export { UnbuiltLayout as default } from '@/shell/unbuilt-screen';
