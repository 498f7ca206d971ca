/*
 * Tells the user of a failure in one of two ways, chosen by the error itself. `loginReturn`
 * matters only for the login prompt, and `fallback` only for the toast.
 */
import type { Href } from 'expo-router';

import { errorText } from '@/core/errors';
import { showGlobalLoginPrompt } from '@/shell/access/login-prompt';
import { isLoginRequiredError } from '@/shell/access/login-required';
import { showAppToast } from '@/ui/overlay/toast';

export const toastFailure = (error: unknown, fallback: string) =>
  showAppToast({ type: 'error', message: errorText(error, fallback) });

/** A lapsed login gets the prompt in place of a toast. */
export function tellFailure(error: unknown, fallback: string, loginReturn: Href): void {
  if (isLoginRequiredError(error)) showGlobalLoginPrompt(loginReturn);
  else toastFailure(error, fallback);
}
