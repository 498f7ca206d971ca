import { createEmitter } from '@/core/emitter';

const account = createEmitter<{ change: void; tokenRefused: string }>();

/**
 * For every store that holds anything of an account: it empties itself here, and drops what is still on
 * its way. Called in the very moment an account is cut off, and again when the next can be used; so a
 * login calls twice, a log-out or a failed login once. Returns the end of the subscription.
 */
export const onAccountChange = (listener: () => void) => account.on('change', listener);

/** The lifecycle's to call, and a test's. */
export const announceAccountChange = () => account.emit('change', undefined);

/** The service no longer knows whom it was asked for: whatever the call was, its answer asks for a login. */
export const onTokenRefused = (listener: (token: string) => void) => account.on('tokenRefused', listener);
export const announceRefusedToken = (token: string) => account.emit('tokenRefused', token);
