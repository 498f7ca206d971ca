import { useFocusEffect, useNavigation } from 'expo-router';
import { useCallback, useRef, useState } from 'react';

import { createStore, useStore } from '@/core/store';

/** `isWanted` answers false once the user has gone elsewhere, or pressed something else. */
export type Opening = (isWanted: () => boolean) => Promise<unknown>;

export type Open = (name: string, opening: Opening) => void;

/**
 * What takes a round trip to open, and the name of it. The newest press counts, and the page still takes taps while the
 * next slides over it: without both guards two screens would lie on each other.
 */
export function useLateOpening(): [opening: string | null, open: Open] {
  const navigation = useNavigation();
  const isInView = useRef(false);
  useFocusEffect(
    useCallback(() => {
      isInView.current = true;
      return () => {
        isInView.current = false;
      };
    }, []),
  );
  const [opening] = useState(() => createStore<string | null>(null));
  const open = useCallback<Open>(
    async (name, work) => {
      if (!navigation.isFocused() || opening.get() === name) return;
      opening.set(name);
      const isNewest = () => opening.get() === name;
      try {
        await work(() => isInView.current && isNewest());
      } finally {
        if (isNewest()) opening.set(null);
      }
    },
    [navigation, opening],
  );
  return [useStore(opening), open];
}
