import type { Ref } from 'react';
import { ScrollView as BrowserScrollView, type ScrollViewInstance, type ScrollViewProps } from 'react-native';

/**
 * The end of a scroll is told a moment late. A view that was covered meanwhile would say that it stands at
 * its start, but comes back at its old place: a list would draw its first rows, far above what is seen.
 */
export const ScrollView = ({ onScroll, ...props }: ScrollViewProps & { ref?: Ref<ScrollViewInstance> }) => (
  <BrowserScrollView {...props} onScroll={(event) => event.nativeEvent.layoutMeasurement.height && onScroll?.(event)} />
);
