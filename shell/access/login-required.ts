/** @deprecated A failure goes through `failures.ts`, or is asked for its class, `LoginRequired`. */
export { isLoginRequiredError } from '@/core/api/service-error';
