/** A phone's screen readers go by where a row is seen; the list's own will do. */
export const Row = undefined;
