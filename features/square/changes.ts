import { createEmitter } from '@/core/emitter';

import type { SquareGoods } from './records';

/** What has become of posts. The lists beneath a screen load nothing when they come back, so they are told. */
export const squareChanges = createEmitter<{
  /** A like, a count or a purchase: the fields that every copy of the post takes. */
  changed: { id: string; fields: Partial<SquareGoods> };
  /** The viewer wants to see this post no more. */
  gone: { id: string };
  blocked: { userId: string };
  /** By the user, or perhaps: its answer was lost. */
  published: void;
}>();
