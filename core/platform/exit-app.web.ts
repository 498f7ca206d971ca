/** A page can't close itself. */
export const exitApp = () => false;
