import { createEmitter } from '@/core/emitter';
import { toastEnd } from '@/ui/page/use-deeds';

import { createDeedsOf } from '../kit/deeds-of';

/** `endedLate`: after its screen had been left, so the orders on show by then were read before it. */
export const reviews = createEmitter<{ endedLate: void }>();

export const reviewOf = createDeedsOf<'publish'>((end) => {
  toastEnd(end);
  reviews.emit('endedLate', undefined);
});
