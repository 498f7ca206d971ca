import { errorText } from '@/core/errors';
import { isLoginRequiredError } from '@/shell/access/login-required';
import { showAppToast } from '@/ui/overlay/toast';

export const showFailure = (error: unknown, fallback: string) =>
  showAppToast({ type: 'error', message: errorText(error, fallback) });

/** A like is too small a thing to open the login prompt for. */
export const showSignInFirst = () => showAppToast({ type: 'error', message: '请先登录' });

export const showLikeFailure = (error: unknown, fallback: string) =>
  isLoginRequiredError(error) ? showSignInFirst() : showFailure(error, fallback);
