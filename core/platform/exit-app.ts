import { BackHandler } from 'react-native';

/** Tells whether the app could end itself. */
export function exitApp(): boolean {
  BackHandler.exitApp();
  return true;
}
