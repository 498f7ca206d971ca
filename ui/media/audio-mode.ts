import type { AudioMode } from 'expo-audio';

/** Switches the phone's audio between recording and playback; clips sound in silent mode too. */
export async function allowRecording(allowsRecording: boolean): Promise<void> {
  const { setAudioModeAsync } = await import('expo-audio');
  // The browser's twin is typed as if it needed every setting; it reads none.
  await setAudioModeAsync({ allowsRecording, playsInSilentMode: true } as AudioMode);
}
