import { type AlertButton } from 'react-native';

/** A browser names the buttons itself: one button, or a cancel and one more. */
export function showSystemAlert(title: string, message = '', buttons: AlertButton[] = []) {
  const text = [title, message].filter(Boolean).join('\n\n');
  const cancel = buttons.find((button) => button.style === 'cancel');
  const action = buttons.find((button) => button !== cancel);
  if (cancel && action) {
    (window.confirm(text) ? action : cancel).onPress?.();
  } else {
    window.alert(text);
    buttons[0]?.onPress?.();
  }
}
