import { type Href, useRouter } from 'expo-router';
import { useCallback, useRef } from 'react';

const DOUBLE_TAP_MS = 700;

/** Opens a screen once: this one still takes taps until the next has covered it. */
export function usePush(): (href: Href) => void {
  const router = useRouter();
  const pushedAt = useRef(-DOUBLE_TAP_MS);
  return useCallback(
    (href) => {
      const now = performance.now();
      if (now - pushedAt.current < DOUBLE_TAP_MS) return;
      pushedAt.current = now;
      router.push(href);
    },
    [router],
  );
}
