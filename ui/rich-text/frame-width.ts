import { useState } from 'react';
import type { LayoutChangeEvent } from 'react-native';

const WIDEST_SCROLL_BAR = 20;

/**
 * The width that a page is loaded for, 0 before the first layout. A browser's scroll bar comes and
 * goes with the height of the page: the page makes room for it by itself, and would never come to
 * rest if it were loaded anew for it.
 */
export function useFrameWidth() {
  const [frameWidth, setFrameWidth] = useState(0);
  const measure = (event: LayoutChangeEvent) => {
    const width = Math.round(event.nativeEvent.layout.width);
    setFrameWidth((held) => (Math.abs(width - held) > WIDEST_SCROLL_BAR ? width : held));
  };
  return { frameWidth, measure };
}
