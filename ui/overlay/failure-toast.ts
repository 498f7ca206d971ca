import { errorText } from '@/core/errors';

import { showAppToast } from './toast';

export const toastFailure = (error: unknown, fallback: string) =>
  showAppToast({ type: 'error', message: errorText(error, fallback) });
