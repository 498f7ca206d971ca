import { ApiError } from './api/api-error';

/** A refusal by the client itself, with a text meant for the user. */
export class Refusal extends Error {}

/** The account was switched while something was loaded for it. */
export class AccountChanged extends Refusal {
  constructor() {
    super('登录状态已变化，请重新进入');
  }
}

/** What to show of an error: the message of a slip in the code helps no user. */
export function errorText(error: unknown, fallback: string): string {
  const isMeantForUsers = error instanceof ApiError || error instanceof Refusal;
  return (isMeantForUsers && error.message) || fallback;
}
