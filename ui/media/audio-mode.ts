import type { AudioMode } from 'expo-audio';
import { Platform } from 'react-native';

let isSet = false;

/**
 * Beneath the app's sounds the music of others only grows quieter, and clips sound in silent mode too. An iPhone also
 * has to be switched between recording and playback. Android has no such switch, and each call there ends the phone's
 * call mode, which a speaker's microphone needs: one must do, and a voice room makes it before anybody speaks.
 */
export async function allowRecording(allowsRecording: boolean): Promise<void> {
  if (isSet && Platform.OS === 'android') return;
  isSet = true;
  const { setAudioModeAsync } = await import('expo-audio');
  // The browser's twin is typed as if it needed every setting; it reads none.
  await setAudioModeAsync({ allowsRecording, playsInSilentMode: true, interruptionMode: 'duckOthers' } as AudioMode);
}
