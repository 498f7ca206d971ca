const NO_HANDLERS = {};

/** On a phone the native refresh control sees the pull. */
export const useRefreshGesture = (_options: object) => NO_HANDLERS;
