import { Alert, type AlertButton } from 'react-native';

const CONFIRM = [{ text: '确定' }];

/** The system's own alert: one button, or a cancel and one more. */
export function showSystemAlert(title: string, message?: string, buttons: AlertButton[] = CONFIRM) {
  Alert.alert(title, message, buttons);
}
