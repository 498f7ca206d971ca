import { useEffect, useRef } from 'react';
import { Keyboard, type ScrollViewInstance } from 'react-native';

/** The ref for a page that shows its top again when the keyboard has gone. */
export function useTopWithoutKeyboard() {
  const page = useRef<ScrollViewInstance>(null);
  useEffect(() => {
    // The page has its new height one frame later.
    const hidden = Keyboard.addListener('keyboardDidHide', () =>
      requestAnimationFrame(() => page.current?.scrollTo({ y: 0, animated: false })),
    );
    return () => hidden.remove();
  }, []);
  return page;
}
