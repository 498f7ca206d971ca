import { type AlertButton } from 'react-native';

/** One button, or a cancel and one more. A browser names the buttons itself, so a question says which is which. */
export function showSystemAlert(title: string, message = '', buttons: AlertButton[] = []) {
  const text = [title, message].filter(Boolean).join('\n\n');
  const cancel = buttons.find((button) => button.style === 'cancel');
  const action = buttons.find((button) => button !== cancel);
  if (cancel && action) {
    const legend = `确定：${action.text} / 取消：${cancel.text}`;
    (window.confirm(`${text}\n\n${legend}`) ? action : cancel).onPress?.();
  } else {
    window.alert(text);
    buttons[0]?.onPress?.();
  }
}
