import type { ScrollViewInstance, ViewInstance } from 'react-native';

const GAP = 12;

/**
 * Puts a part of the page at the top of its window, or the page's own top where there is none. `covered` is what lies
 * over the head of that window.
 */
export function scrollToView(page: ScrollViewInstance | null, view?: ViewInstance | null, covered = 0): void {
  const content = page?.getInnerViewRef();
  if (!view || !content) page?.scrollTo({ y: 0, animated: false });
  else view.measureLayout(content, (_, top) => page?.scrollTo({ y: top - GAP - covered, animated: false }));
}
