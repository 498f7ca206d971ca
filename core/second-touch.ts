import { wait } from './async';

/**
 * Ends when a double tap is over. Work that a press has set going lasts at least so long, or the second touch would
 * press whatever has taken the button's place.
 */
export const secondTouch = () => wait(400);
