import { useSegments } from 'expo-router';
import { ctx } from 'expo-router/_ctx';
import { useEffect } from 'react';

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

/** Leaves the line to what the screen on show loads itself. */
const CALM_MS = 1000;

/** Fetches the screens that are likely next: those of the area on show, and from the tabs the event centre. */
export function useFetchedArea(): void {
  const [area] = useSegments();
  useEffect(() => {
    if (!area || __DEV__) return;
    const areas = area === '(tabs)' ? [area, 'events'] : [area];
    const isNext = (file: string) => areas.some((name) => file.startsWith(`./${name}/`));
    const timer = setTimeout(() => fetchCode(ctx.keys().filter(isNext)), CALM_MS);
    return () => clearTimeout(timer);
  }, [area]);
}
