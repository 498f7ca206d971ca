/** Raised to `min` first, so that `max` wins where the two cross. */
export const clampNumber = (value: number, min: number, max: number) => Math.min(Math.max(value, min), max);
