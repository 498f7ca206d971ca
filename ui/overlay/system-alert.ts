import { Alert, type AlertButton } from 'react-native';

import { DOUBLE_TAP_MS } from '@/core/second-touch';

const CONFIRM = [{ text: '确定' }];

/** The alert that was shown last has taken the place of any other. */
let latest: object;

/**
 * The system's own alert: one button, or a cancel and one more. The back key and a touch beside it answer with the
 * cancel, or the only button. What answers before anybody can have read it is a second touch, so it asks again.
 */
export function showSystemAlert(title: string, message?: string, buttons: AlertButton[] = CONFIRM) {
  const own = (latest = {});
  const shownAt = Date.now();
  const answer = (button?: AlertButton) => () => {
    if (own !== latest) return;
    if (Date.now() - shownAt < DOUBLE_TAP_MS) showSystemAlert(title, message, buttons);
    else button?.onPress?.();
  };
  const wayOut = buttons.find(({ style }) => style === 'cancel') ?? buttons[0];
  const guarded = buttons.map((button) => ({ ...button, onPress: answer(button) }));
  Alert.alert(title, message, guarded, { cancelable: true, onDismiss: answer(wayOut) });
}
