import { isLoginRequiredError } from '@/shell/access/login-required';
import { toastFailure } from '@/ui/overlay/failure-toast';
import { showAppToast } from '@/ui/overlay/toast';

/** A like is too small a thing to open the login prompt for. */
export const showSignInFirst = () => showAppToast({ type: 'error', message: '请先登录' });

export const showLikeFailure = (error: unknown, fallback: string) =>
  isLoginRequiredError(error) ? showSignInFirst() : toastFailure(error, fallback);
