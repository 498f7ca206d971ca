import type { End } from '@/core/deeds';
import { createStore } from '@/core/store';
import { toastEnd } from '@/ui/page/use-deeds';

import { createDeedsOf } from '../kit/deeds-of';

/** The last that ended after its screen had been left: what the list of orders shows by then was read before. */
export const lateReview = createStore<End | null>(null);

export const reviewOf = createDeedsOf<'publish'>((end) => {
  toastEnd(end);
  lateReview.set(end);
});
