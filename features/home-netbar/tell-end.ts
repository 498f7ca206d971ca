import type { Href } from 'expo-router';

import type { End } from '@/core/deeds';
import { tellFailure } from '@/shell/access/failures';
import { toastEnd } from '@/ui/page/use-deeds';

/** The end of a deed, in a toast or by the login prompt. Where no screen saw it, it has been told already. */
export function tellEnd(end: End | null, loginReturn?: Href): void {
  if (!end?.isSeen) return;
  if (end.is === 'done') toastEnd(end);
  else tellFailure(end.error, end.text, loginReturn);
}
