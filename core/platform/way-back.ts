import { BackHandler } from 'react-native';

/**
 * Until the returned function is called, the way back runs `close` instead of leaving the page: a phone's key or
 * gesture, a browser's Back. What was opened last closes first.
 */
export function onWayBack(close: () => void): () => void {
  const asked = BackHandler.addEventListener('hardwareBackPress', () => {
    close();
    return true;
  });
  return () => asked.remove();
}
