import { useEffect } from 'react';
import type { NativeScrollEvent } from 'react-native';

import { lastFailure, runningStep } from '@/core/loading/loader';
import { mergeRows } from '@/core/loading/rows';
import { useLoader } from '@/core/loading/use-loader';
import { ENTERTAINMENT_LAYOUT } from '@/shell/tabs/voice-tab';

import type { VoiceRoomPage } from '../replies';

export type Row = { id: number | string };

const NO_ROWS: never[] = [];

/** The hottest come first, so a row may move to the next page and come again. */
const join = <T extends Row>(next: VoiceRoomPage<T>, held?: VoiceRoomPage<T>): VoiceRoomPage<T> => ({
  ...next,
  items: mergeRows(held?.items ?? [], next.items, ({ id }) => id),
});

export const keyOf = ({ id }: Row) => String(id);

export const isNearEnd = ({ contentOffset, contentSize, layoutMeasurement: { height } }: NativeScrollEvent) =>
  contentSize.height - contentOffset.y - height <= height * ENTERTAINMENT_LAYOUT.endReachedThreshold;

export type PagedList<T extends Row> = ReturnType<typeof usePagedList<T>>;

/** Emptied and begun anew whenever `askPage` is another function. */
export function usePagedList<T extends Row>(askPage: (page: number) => Promise<VoiceRoomPage<T>>) {
  const [load, loader] = useLoader<VoiceRoomPage<T>>();
  useEffect(() => void loader.load('first', async () => join(await askPage(1)), { drop: 'now' }), [loader, askPage]);

  const held = load.is === 'ready' ? load.data : null;
  const refresh = () => loader.load('refresh', async () => join(await askPage(1)));
  const askNext = ({ nextPage }: VoiceRoomPage<T>) => void loader.more(() => askPage(nextPage), join);

  return {
    items: held?.items ?? NO_ROWS,
    hasMore: held?.hasMore ?? false,
    running: runningStep(load),
    failure: lastFailure(load),
    refresh,

    /** For the end of the list, which a failure holds until `retry`. */
    loadMore: () => {
      const now = loader.get();
      if (now.is === 'ready' && now.data.hasMore && !now.failed) askNext(now.data);
    },

    retry: () => {
      if (held?.items.length) askNext(held);
      else void loader.load('first', async () => join(await askPage(1)));
    },
  };
}
