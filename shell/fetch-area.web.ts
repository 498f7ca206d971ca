import { useSegments } from 'expo-router';
import { ctx } from 'expo-router/_ctx';
import { useEffect } from 'react';

/** Leaves the line to what the screen on show loads itself. */
const CALM_MS = 1000;

/**
 * A browser fetches a screen's code when it is first opened, in front of an empty window. The other
 * screens of the area on show are fetched beforehand, so that they open at once.
 */
export function useFetchedArea(): void {
  const [area] = useSegments();
  useEffect(() => {
    if (!area || __DEV__) return;
    const timer = setTimeout(() => {
      const screens = ctx.keys().filter((file) => file.startsWith(`./${area}/`));
      for (const file of screens) void Promise.resolve(ctx(file)).catch(() => {});
    }, CALM_MS);
    return () => clearTimeout(timer);
  }, [area]);
}
