/** The service that served this page. */
export const defaultServiceOrigin = window.location.origin;
