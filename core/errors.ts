import { ApiError, wasRefused } from './api/api-error';

/** A refusal by the client itself, with a text meant for the user. */
export class Refusal extends ApiError {}

/**
 * Nobody is signed in, or not any more, whether the client or the service found out. The shell answers it with the
 * login prompt: see `shell/access/failures.ts`.
 */
export class LoginRequired extends Refusal {
  constructor(message = '请先登录') {
    super(message);
  }
}

/** The account was switched while something was done for it. */
export class AccountChanged extends LoginRequired {
  constructor(message = '登录状态已变化，请重新进入') {
    super(message);
  }
}

/** An answer was lost, and nothing tells whether what was sent has been carried out. Its words say so. */
export class InDoubt extends ApiError {}

/** Neither the service nor the client has said no, so what was sent may have been carried out. */
export const isLostAnswer = (error: unknown): boolean => !(error instanceof Refusal || wasRefused(error));

/** What to show of an error: the message of a slip in the code helps no user. */
export const errorText = (error: unknown, fallback: string): string =>
  (error instanceof ApiError && error.message) || fallback;
