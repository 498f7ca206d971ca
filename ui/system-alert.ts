import { Alert, type AlertButton } from 'react-native';

/** The system's own alert: one button, or a cancel and one more. */
export function showSystemAlert(title: string, message?: string, buttons: AlertButton[] = [{ text: '确定' }]) {
  Alert.alert(title, message, buttons);
}
