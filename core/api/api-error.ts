/** The one error type that reaches screens: its message is a text for the user. */
export class ApiError extends Error {
  /** The service's own number for a refusal, set by the clients that act on it. */
  businessCode?: number | string;
  businessData?: unknown;

  constructor(message: string) {
    super(message);
    this.name = 'ApiError';
  }
}
