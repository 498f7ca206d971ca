import { wait } from './async';

/** Longer than the two touches of a double tap are apart. Nobody has read anything new by then. */
export const DOUBLE_TAP_MS = 400;

/**
 * Ends when a double tap is over. Work that a press has set going lasts at least so long, or the second touch would
 * press whatever has taken the button's place.
 */
export const secondTouch = () => wait(DOUBLE_TAP_MS);
