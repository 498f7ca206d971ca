import { withTimeLimit } from '@/core/async';
import { Refusal } from '@/core/errors';

export const ANSWER_LIMIT_MS = 10_000;

/** Calls go one after the other, so one that never answers would hold up the stop of a microphone. It fails instead. */
export function inTime(call: Promise<void>): Promise<void> {
  // Without a text: the caller's own says what failed.
  return withTimeLimit(call, ANSWER_LIMIT_MS, new Refusal(''));
}
