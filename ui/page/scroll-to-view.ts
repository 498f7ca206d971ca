import type { ScrollViewInstance, ViewInstance } from 'react-native';

const GAP = 12;

/** Puts a part of the page at the top of its window, or the page's own top where there is none. */
export function scrollToView(page: ScrollViewInstance | null, view?: ViewInstance | null): void {
  const content = page?.getInnerViewRef();
  if (!view || !content) page?.scrollTo({ y: 0, animated: false });
  else view.measureLayout(content, (_, top) => page?.scrollTo({ y: top - GAP, animated: false }));
}
