// Where a failure may be a lapsed login, the prompt tells of it in place of a toast. What a page could not read it says
// beneath all the same: the prompt can be closed.
import type { Href } from 'expo-router';

import type { End } from '@/core/deeds';
import { LoginRequired } from '@/core/errors';
import { type Load, failureText, lastFailure } from '@/core/loading/loader';
import { toastFailure } from '@/ui/overlay/failure-toast';
import { toastEnd } from '@/ui/page/use-deeds';

import { showGlobalLoginPrompt } from './login-prompt';

/** Opens the login prompt if that is what the failure asks for. If not, it is still to be told. */
export function promptLoginFor(error: unknown, returnTo?: Href): boolean {
  if (!(error instanceof LoginRequired)) return false;
  showGlobalLoginPrompt(returnTo);
  return true;
}

/** For what the user set going: the prompt, or else a toast. */
export function tellFailure(error: unknown, fallback: string, returnTo?: Href): void {
  if (!promptLoginFor(error, returnTo)) toastFailure(error, fallback);
}

/** The same for a deed, also of its success. Where no screen saw the end, it has been told already. */
export function tellEnd(end: End | null, returnTo?: Href): void {
  if (!end?.isSeen) return;
  if (end.is === 'done') toastEnd(end);
  else tellFailure(end.error, end.text, returnTo);
}

/** Why a page could not be read, for a window: it would lie over the prompt. */
export const failureBesidePrompt = (load: Load<unknown>, fallback: string): string =>
  lastFailure(load)?.error instanceof LoginRequired ? '' : failureText(load, fallback);

/** A load that needs a login asks for one, unless nobody waits for it any more. */
export const promptingLogin =
  <T>(ask: (signal: AbortSignal) => Promise<T>, returnTo?: Href) =>
  (signal: AbortSignal) =>
    ask(signal).catch((error: unknown) => {
      if (!signal.aborted) promptLoginFor(error, returnTo);
      throw error;
    });
