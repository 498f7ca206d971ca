import { LoginRequired } from '@/core/errors';
import { toastFailure } from '@/ui/overlay/failure-toast';
import { showAppToast } from '@/ui/overlay/toast';

/** A like is too small a thing to open the login prompt for. */
export const showSignInFirst = () => showAppToast({ type: 'error', message: '请先登录' });

export const showLikeFailure = (error: unknown, fallback: string) =>
  error instanceof LoginRequired ? showSignInFirst() : toastFailure(error, fallback);
