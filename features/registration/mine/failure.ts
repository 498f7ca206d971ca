import type { Href } from 'expo-router';

import { errorText } from '@/core/errors';
import { type Load, lastFailure } from '@/core/loading/loader';
import { showGlobalLoginPrompt } from '@/shell/access/login-prompt';
import { isLoginRequiredError } from '@/shell/access/login-required';

/** A load that needs a login asks for one, unless nobody waits for it any more. */
export const promptingLogin =
  <T>(returnTo: Href, ask: (signal: AbortSignal) => Promise<T>) =>
  (signal: AbortSignal) =>
    ask(signal).catch((error: unknown) => {
      if (!signal.aborted && isLoginRequiredError(error)) showGlobalLoginPrompt(returnTo);
      throw error;
    });

/** Empty where nothing failed, and where the login prompt tells of it. */
export function failureText(load: Load<unknown>, fallback: string): string {
  const failure = lastFailure(load);
  return !failure || isLoginRequiredError(failure.error) ? '' : errorText(failure.error, fallback);
}
