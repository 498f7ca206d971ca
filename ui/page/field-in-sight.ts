import { type RefObject, useEffect, useEffectEvent, useRef } from 'react';
import { type BlurEvent, type FocusEvent, Keyboard, type ScrollViewInstance } from 'react-native';

const GAP_ABOVE_KEYBOARD = 24;

/**
 * A phone's keyboard lies over the page, so the field in use scrolls above it; a browser sees to that itself.
 * Gives the handlers for a view around the fields: their focus rises to it.
 */
export function useFieldInSight(page: RefObject<ScrollViewInstance | null>) {
  const field = useRef<FocusEvent['target']>(null);

  function showField() {
    if (!Keyboard.isVisible()) return;
    // The scroll view reckons as if it began at the top of the window, with no header above it.
    page.current?.measureInWindow((_, top) => {
      if (!field.current) return;
      page.current?.scrollResponderScrollNativeHandleToKeyboard(field.current, top + GAP_ABOVE_KEYBOARD, true);
    });
  }

  // The page has its new height one frame later.
  const onKeyboardShown = useEffectEvent(() => requestAnimationFrame(showField));
  useEffect(() => {
    const shown = Keyboard.addListener('keyboardDidShow', () => onKeyboardShown());
    return () => shown.remove();
  }, []);

  return {
    onFocus({ target }: FocusEvent) {
      field.current = target;
      requestAnimationFrame(showField);
    },
    // The keyboard may next open for a field of another screen.
    onBlur({ target }: BlurEvent) {
      if (field.current === target) field.current = null;
    },
  };
}
