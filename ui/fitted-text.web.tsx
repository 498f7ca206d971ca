import { useLayoutEffect, useRef } from 'react';
import { StyleSheet, type TextInstance, type TextProps, useWindowDimensions } from 'react-native';

import { Text } from './text';

/** A browser shrinks no text by itself, and how much fits depends on the window and on the fonts at hand. */
export function FittedText({ minimumFontScale = 0.5, ...text }: Omit<TextProps, 'onLayout'>) {
  const line = useRef<TextInstance & HTMLElement>(null);
  const { fontSize = 14 } = StyleSheet.flatten(text.style) ?? {};
  // A wider window doesn't lay a shrunken line out anew, so it has to draw it again.
  useWindowDimensions();
  useLayoutEffect(() => {
    sizesOf.set(line.current!, { size: fontSize, least: fontSize * minimumFontScale });
    fitSoon(line.current!);
  });
  useLayoutEffect(() => {
    const element = line.current!;
    observer.observe(element);
    return () => observer.unobserve(element);
  }, []);
  return <Text {...text} ref={line} numberOfLines={1} />;
}

const sizesOf = new WeakMap<Element, { size: number; least: number }>();
const waiting = new Set<HTMLElement>();

/** Before the next frame, and with all others: each reading of a width after a change lays out the whole page. */
function fitSoon(line: HTMLElement) {
  if (waiting.size === 0) queueMicrotask(fitWaiting);
  waiting.add(line);
}

// What was drawn while its screen was covered had no width: it is fitted before the screen is seen again. One observer
// tells of all lines at once; many would tell one by one.
const observer = new ResizeObserver((entries) => entries.forEach(({ target }) => fitSoon(target as HTMLElement)));

function fitWaiting() {
  let fits = [...waiting].map((line) => ({ line, ...sizesOf.get(line)! }));
  waiting.clear();
  while (fits.length > 0) {
    for (const { line, size } of fits) line.style.fontSize = `${size}px`;
    // The widths are rounded: a fraction of a pixel too much must not cost the last digits.
    const tooWide = fits.filter(({ line }) => line.scrollWidth > line.clientWidth);
    for (const { line } of fits) line.style.textOverflow = 'clip';
    for (const { line } of tooWide) line.style.textOverflow = 'ellipsis';
    fits = tooWide
      .filter(({ size, least }) => size > least)
      .map((fit) => ({ ...fit, size: Math.max(fit.size - 1, fit.least) }));
  }
}
