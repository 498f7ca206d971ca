// Where a failure may be a lapsed login, the prompt tells of it, and nothing else does.
import type { Href } from 'expo-router';

import { type Load, failureText, lastFailure } from '@/core/loading/loader';
import { toastFailure } from '@/ui/overlay/failure-toast';

import { showGlobalLoginPrompt } from './login-prompt';
import { isLoginRequiredError } from './login-required';

/** For what the user set going: the prompt, or else a toast. */
export function tellFailure(error: unknown, fallback: string, loginReturn: Href): void {
  if (isLoginRequiredError(error)) showGlobalLoginPrompt(loginReturn);
  else toastFailure(error, fallback);
}

/** A load that needs a login asks for one, unless nobody waits for it any more. */
export const promptingLogin =
  <T>(returnTo: Href, ask: (signal: AbortSignal) => Promise<T>) =>
  (signal: AbortSignal) =>
    ask(signal).catch((error: unknown) => {
      if (!signal.aborted && isLoginRequiredError(error)) showGlobalLoginPrompt(returnTo);
      throw error;
    });

export const failureTextUnlessLogin = (load: Load<unknown>, fallback: string): string =>
  isLoginRequiredError(lastFailure(load)?.error) ? '' : failureText(load, fallback);
