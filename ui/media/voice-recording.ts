import type { AudioRecorder } from 'expo-audio';

import { Refusal } from '@/core/errors';
import { createStore } from '@/core/store';

import { getVoiceDurationSeconds } from './voice-clip';

/** `localUri` is empty where the recorder gave no file. */
export type RecordedClip = { localUri: string; seconds: number };

export type RecorderState = { isRecording: boolean; durationMillis: number };

type Parts = {
  recorder: Pick<AudioRecorder, 'prepareToRecordAsync' | 'record' | 'stop' | 'getStatus'>;
  allowRecording: (isAllowed: boolean) => Promise<unknown>;
  limitSeconds?: number;
};

const IDLE: RecorderState = { isRecording: false, durationMillis: 0 };
const TICK_MS = 250;

/** Keeps a recorder to the one order of calls that both a phone and a browser take. */
export function createVoiceRecording({ recorder, allowRecording, limitSeconds }: Parts) {
  const state = createStore(IDLE);
  let phase: 'idle' | 'starting' | 'called off' | 'recording' | 'stopping' = 'idle';
  let startedAtMs = 0;
  let seconds = 0;
  let ticker: ReturnType<typeof setInterval> | undefined;

  /** Taken before the recorder stops, which then forgets its length. */
  const measure = () =>
    getVoiceDurationSeconds({
      startedAtMs,
      endedAtMs: Date.now(),
      recorderDurationMillis: recorder.getStatus().durationMillis,
      stateDurationMillis: state.get().durationMillis,
    });

  function rest() {
    phase = 'idle';
    clearInterval(ticker);
    state.set(IDLE);
    allowRecording(false).catch(() => {});
  }

  async function freeMicrophone() {
    try {
      await recorder.stop();
    } catch {
      // It had not begun, or a phone has released it together with its screen.
    }
  }

  /** Ends a recording, or its start, without a clip. */
  function discard() {
    if (phase === 'starting') phase = 'called off';
    if (phase !== 'recording') return;
    rest();
    void freeMicrophone();
  }

  return {
    state,
    discard,

    /** Does nothing while a recording starts, runs or ends. The permission is the caller's to ask for. */
    start: async () => {
      if (phase !== 'idle') return;
      phase = 'starting';
      try {
        await allowRecording(true);
        await recorder.prepareToRecordAsync();
        // Even when called off: a browser gives the microphone back only at the end of a recording.
        recorder.record(limitSeconds ? { forDuration: limitSeconds } : undefined);
      } catch (error) {
        rest();
        // Or a phone would refuse to prepare the next one.
        void freeMicrophone();
        throw error;
      }
      const isWanted = phase === 'starting';
      phase = 'recording';
      if (!isWanted) return discard();
      startedAtMs = Date.now();
      const tick = () => state.set({ isRecording: true, durationMillis: Date.now() - startedAtMs });
      tick();
      ticker = setInterval(tick, TICK_MS);
    },

    /** The clip follows through `finish`. Does nothing where nothing runs. */
    stop: async () => {
      if (phase !== 'recording') return discard();
      const { isRecording, durationMillis } = recorder.getStatus();
      // A phone pauses it when the app is left: what it holds is a clip.
      if (!isRecording && !durationMillis) {
        discard();
        throw new Refusal('录音状态异常，请重新录制');
      }
      phase = 'stopping';
      seconds = measure();
      clearInterval(ticker);
      try {
        await recorder.stop();
      } catch (error) {
        rest();
        throw error;
      }
    },

    /** For the recorder's word that it has ended, by `stop` or at the limit. Null after `discard`. */
    finish: (url: string | null): RecordedClip | null => {
      if (phase === 'recording') seconds = Math.min(measure(), limitSeconds ?? Infinity);
      else if (phase !== 'stopping') return null;
      rest();
      if (!url) void freeMicrophone();
      return { localUri: url ?? '', seconds };
    },
  };
}
