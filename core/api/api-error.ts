/** The one error type that reaches screens: its message is a text for the user. */
export class ApiError extends Error {
  /** The code of a refusal, as it came. Without one the answer was lost, and the call may have been carried out. */
  businessCode?: number | string;
  businessData?: unknown;
  /** A player's registration was refused for good: its stored request may go. */
  definitiveRejection?: boolean;
  /** The same for a squad's. */
  businessRejected?: boolean;

  constructor(message: string) {
    super(message);
    this.name = 'ApiError';
  }
}

/** The service said no, so nothing was carried out; after any other failure it may have been. */
export const wasRefused = (error: unknown) => error instanceof ApiError && error.businessCode !== undefined;
