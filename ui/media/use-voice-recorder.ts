import { type RecordingOptions, RecordingPresets, useAudioRecorder } from 'expo-audio';
import { useEffect, useEffectEvent, useMemo } from 'react';
import { AppState } from 'react-native';

import { useStore } from '@/core/store';

import { allowRecording } from './audio-mode';
import { type RecordedClip, createVoiceRecording } from './voice-recording';

/** On Android the preset records AMR, which no browser plays. */
const FORMAT: RecordingOptions = {
  ...RecordingPresets.LOW_QUALITY,
  android: { extension: '.m4a', outputFormat: 'mpeg4', audioEncoder: 'aac' },
};

type Options = {
  /** The recording then ends by itself, as if it had been stopped. */
  limitSeconds?: number;
  /** In place of the preset's. */
  sound?: Pick<RecordingOptions, 'numberOfChannels' | 'bitRate'>;
  /** Every recording that was stopped or reached the limit, however short. */
  onClip: (clip: RecordedClip) => void;
};

/**
 * A screen's recorder. `start` and `stop` reject when the recorder fails; `discard` ends without a clip,
 * as closing the screen does. A screen that is only covered must stop or discard by itself, but nothing is
 * recorded while the app is out of sight.
 */
export function useVoiceRecorder({ limitSeconds, sound, onClip }: Options) {
  const recorder = useAudioRecorder({ ...FORMAT, ...sound });
  const { state, start, stop, discard, finish } = useMemo(
    () => createVoiceRecording({ recorder, allowRecording, limitSeconds }),
    [recorder, limitSeconds],
  );

  const handOver = useEffectEvent(onClip);
  useEffect(() => {
    const listener = recorder.addListener('recordingStatusUpdate', ({ isFinished, hasError, url }) => {
      const clip = isFinished && finish(hasError ? null : url);
      if (clip) handOver(clip);
    });
    return () => {
      discard();
      // Still recording, it has been stopped just before: that clip is yet to come.
      if (!state.get().isRecording) listener.remove();
    };
  }, [recorder, state, finish, discard]);

  // A phone would pause the recorder there and let it go on at the return, with nobody aware of it.
  useEffect(() => {
    const listener = AppState.addEventListener('change', (appState) => {
      if (appState !== 'active') stop().catch(() => handOver({ localUri: '', seconds: 0 }));
    });
    return () => listener.remove();
  }, [stop]);

  return { ...useStore(state), start, stop, discard };
}
