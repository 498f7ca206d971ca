import { InDoubt, errorText } from '@/core/errors';

import { showAppToast } from './toast';

/** A doubt has more words, and may be told nowhere else. */
const DOUBT_MS = 5000;

export const toastFailure = (error: unknown, fallback: string) =>
  showAppToast({
    type: 'error',
    message: errorText(error, fallback),
    duration: error instanceof InDoubt ? DOUBT_MS : undefined,
  });
