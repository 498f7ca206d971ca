import { type Ref, useRef } from 'react';
import { ScrollView as BrowserScrollView, Keyboard, type ScrollViewInstance, type ScrollViewProps } from 'react-native';

type Props = ScrollViewProps & { ref?: Ref<ScrollViewInstance> };

/**
 * The end of a scroll is told a moment late. A view that was covered meanwhile would say that it stands at
 * its start, but comes back at its old place: a list would draw its first rows, far above what is seen.
 *
 * A phone's browser scrolls to the field in use once the keyboard has taken its room. Only a finger's drag may close the
 * keyboard.
 */
export function ScrollView({ onScroll, keyboardDismissMode, ...props }: Props) {
  const isDragged = useRef(false);
  const follow = (isMoving: boolean) => () => {
    isDragged.current = isMoving;
  };
  return (
    <BrowserScrollView
      {...props}
      onTouchMoveCapture={follow(true)}
      onTouchEndCapture={follow(false)}
      onScroll={(event) => {
        if (isDragged.current && keyboardDismissMode === 'on-drag') Keyboard.dismiss();
        if (event.nativeEvent.layoutMeasurement.height) onScroll?.(event);
      }}
    />
  );
}
