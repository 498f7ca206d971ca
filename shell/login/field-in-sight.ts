import { useEffect, useRef } from 'react';
import { type FocusEvent, Keyboard, type ScrollViewInstance } from 'react-native';

const GAP_ABOVE_KEYBOARD = 24;

/** A phone's keyboard lies over the page, so the field in use scrolls above it; a browser sees to that itself. */
export function useFieldInSight() {
  const page = useRef<ScrollViewInstance>(null);
  const field = useRef<FocusEvent['currentTarget']>(null);

  function showField() {
    if (!Keyboard.isVisible() || field.current === null) return;
    page.current?.scrollResponderScrollNativeHandleToKeyboard(field.current, GAP_ABOVE_KEYBOARD, true);
  }

  useEffect(() => {
    // The page has its new height one frame later.
    const shown = Keyboard.addListener('keyboardDidShow', () => requestAnimationFrame(showField));
    const hidden = Keyboard.addListener('keyboardDidHide', () =>
      requestAnimationFrame(() => page.current?.scrollTo({ y: 0, animated: false })),
    );
    return () => {
      shown.remove();
      hidden.remove();
    };
  }, []);

  function follow(event: FocusEvent) {
    field.current = event.currentTarget;
    requestAnimationFrame(showField);
  }

  return { page, follow };
}
