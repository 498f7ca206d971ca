import { Refusal } from '@/core/errors';

export const ANSWER_LIMIT_MS = 10_000;

/** Calls go one after the other, so one that never answers would hold up the stop of a microphone. It fails instead. */
export function inTime(call: Promise<void>): Promise<void> {
  return new Promise((resolve, reject) => {
    // Without a text: the caller's own says what failed.
    const timer = setTimeout(() => reject(new Refusal()), ANSWER_LIMIT_MS);
    call.then(resolve, reject).finally(() => clearTimeout(timer));
  });
}
