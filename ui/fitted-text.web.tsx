import { useEffectEvent, useLayoutEffect, useRef } from 'react';
import { StyleSheet, type TextInstance, type TextProps, useWindowDimensions } from 'react-native';

import { Text } from './text';

/** A browser shrinks no text by itself, and how much fits depends on the window and on the fonts at hand. */
export function FittedText({ minimumFontScale = 0.5, ...text }: Omit<TextProps, 'onLayout'>) {
  const line = useRef<TextInstance & HTMLElement>(null);
  const { fontSize = 14 } = StyleSheet.flatten(text.style) ?? {};
  const fit = () => {
    if (line.current) shrinkToFit(line.current, fontSize, fontSize * minimumFontScale);
  };
  // A wider window doesn't lay a shrunken line out anew, so it has to draw it again.
  useWindowDimensions();
  useLayoutEffect(fit);
  // What was drawn while its screen was covered had no width: it is fitted before the screen is seen again.
  const fitAgain = useEffectEvent(fit);
  useLayoutEffect(() => {
    const observer = new ResizeObserver(() => fitAgain());
    observer.observe(line.current!);
    return () => observer.disconnect();
  }, []);
  return <Text {...text} ref={line} numberOfLines={1} />;
}

function shrinkToFit(line: HTMLElement, full: number, least: number) {
  const fitsAt = (size: number) => {
    line.style.fontSize = `${size}px`;
    return line.scrollWidth <= line.clientWidth;
  };
  let size = full;
  while (size > least && !fitsAt(size)) size -= 1;
  // The widths are rounded: a fraction of a pixel too much must not cost the last digits.
  line.style.textOverflow = fitsAt(Math.max(size, least)) ? 'clip' : 'ellipsis';
}
