import { useSegments } from 'expo-router';
import { ctx } from 'expo-router/_ctx';
import { useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';

import { Spinner } from '@/ui/spinner';
import { HOME_COLORS } from '@/ui/tokens';

// A browser fetches a screen's code when it is first drawn, and leaves the window empty for a third of a
// second even where the code comes at once. What is here already is drawn without a wait.

const fetchCode = (files: string[]) => Promise.allSettled(files.map(async (file) => ctx(file)));

/** The screen of a route and the layouts around it. */
function isPartOf(route: string, file: string): boolean {
  const [, folder, name] = file.match(/^\.(.*)\/([^/]+)\.tsx$/) ?? [];
  if (name === '_layout') return `${route}/`.startsWith(`${folder}/`);
  return route === (name === 'index' ? folder : `${folder}/${name}`);
}

export async function fetchScreen(route: string): Promise<void> {
  await fetchCode(ctx.keys().filter((file) => isPartOf(route, file)));
}

const PATIENCE_MS = 500;
/** From then on `public/index.html` shows the same spinner, which must not blink when the client takes over. */
const SLOW_START_MS = 800;

/** Tells of a slow line where the window would stay empty after a press. */
export function ScreenOnItsWay() {
  const route = `/${useSegments().join('/')}`;
  const [late, setLate] = useState(() => (performance.now() > SLOW_START_MS ? route : ''));
  useEffect(() => {
    const timer = setTimeout(() => setLate(route), PATIENCE_MS);
    const end = () => {
      clearTimeout(timer);
      setLate((now) => (now === route ? '' : now));
    };
    void fetchScreen(route).then(end);
    return end;
  }, [route]);
  return late === route && <Spinner size="large" color={HOME_COLORS.primary} style={styles.waiting} />;
}

/** Whoever told the browser to save data gets the code of opened screens only. Not every browser knows of it. */
const savesData = () => Reflect.get(navigator, 'connection')?.saveData === true;

/** Leaves the line to what the screen on show loads itself. */
const CALM_MS = 1000;

/**
 * Fetches the screens that are likely next: those of the area on show. The tabs lead nearly everywhere, so all
 * others follow. One at a time keeps the line and the page free for the user.
 */
export function useFetchedArea(): void {
  const [area] = useSegments();
  useEffect(() => {
    if (!area || __DEV__ || savesData()) return;
    let hasLeft = false;
    const timer = setTimeout(async () => {
      const near = ctx.keys().filter((file) => file.startsWith(`./${area}/`));
      for (const file of area === '(tabs)' ? new Set([...near, ...ctx.keys()]) : near) {
        const [fetched] = hasLeft ? [] : await fetchCode([file]);
        // Without a line the others would fail too.
        if (fetched?.status !== 'fulfilled') return;
      }
    }, CALM_MS);
    return () => {
      hasLeft = true;
      clearTimeout(timer);
    };
  }, [area]);
}

const styles = StyleSheet.create({
  waiting: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
});
