import type { Ref } from 'react';
import { ScrollView as BrowserScrollView, type ScrollViewInstance, type ScrollViewProps } from 'react-native';

/**
 * The end of a scroll is told a moment late. A view that was covered meanwhile would say that it stands at
 * its start, but comes back at its old place: a list would draw its first rows, far above what is seen.
 *
 * A phone's browser scrolls to the field in use once the keyboard has taken its room. That counts as a drag, too, and would
 * close the keyboard.
 */
export const ScrollView = ({ onScroll, ...props }: ScrollViewProps & { ref?: Ref<ScrollViewInstance> }) => (
  <BrowserScrollView
    {...props}
    keyboardDismissMode="none"
    onScroll={(event) => event.nativeEvent.layoutMeasurement.height && onScroll?.(event)}
  />
);
