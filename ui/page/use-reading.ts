import { useFocusEffect } from 'expo-router';
import { type EffectCallback, useCallback } from 'react';

import { onUnseenEnd } from '@/core/deeds';

/**
 * For a page that no deeds of its own read again: `read` runs whenever it comes to the front, and once more when a deed
 * ends whose page was left before. It must keep its identity, and what is on show until the answer has come.
 */
export function useReading(read: EffectCallback): void {
  useFocusEffect(
    useCallback(() => {
      const end = read();
      const endNews = onUnseenEnd(() => void read());
      return () => {
        endNews();
        end?.();
      };
    }, [read]),
  );
}
