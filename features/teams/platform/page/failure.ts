import { errorText } from '@/core/errors';
import { showGlobalLoginPrompt } from '@/shell/access/login-prompt';
import { isLoginRequiredError } from '@/shell/access/login-required';

export function promptTeamLogin(error: unknown): boolean {
  if (!isLoginRequiredError(error)) return false;
  showGlobalLoginPrompt('/teams');
  return true;
}

/** What the page says of a failure: nothing where it has opened the login prompt instead. */
export const tellFailure = (error: unknown, fallback: string) =>
  promptTeamLogin(error) ? '' : errorText(error, fallback);
