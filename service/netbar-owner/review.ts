/** The seconds after which the platform passes whatever an owner sent in. */
export const REVIEW_TAKES = 20;
