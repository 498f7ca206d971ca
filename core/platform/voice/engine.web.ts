import { openLoudspeaker } from './loudspeaker.web';
import { openMicrophone } from './microphone.web';
import { volumeOf } from './packets';
import { openRelayLine } from './relay-line.web';
import type { VoiceEngine, VoiceEngineEvent, VoiceEngineListener } from './types';

const LOCAL_USER = '';

/** Web Audio and a socket to the relay at `address`, which decides who is heard. A phone runs it in a web view. */
export function createVoiceEngine(address: string): VoiceEngine {
  const listeners = new Set<VoiceEngineListener>();
  const tell = (event: VoiceEngineEvent) => listeners.forEach((listener) => listener(event));

  let loudspeaker: ReturnType<typeof openLoudspeaker> | undefined;
  let line: ReturnType<typeof openRelayLine> | undefined;
  let microphone: ReturnType<typeof openMicrophone> | undefined;
  let reportTimer: ReturnType<typeof setInterval> | undefined;

  /** Of each voice the highest since the last report. */
  const peaks = new Map<string, number>();
  const measure = (userId: string, samples: Int16Array) =>
    peaks.set(userId, Math.max(peaks.get(userId) ?? 0, volumeOf(samples)));

  function report() {
    const volumes = Array.from(peaks, ([userId, volume]) => ({ userId, volume }));
    peaks.clear();
    tell({ kind: 'volumes', volumes });
  }

  function closeMicrophone() {
    microphone?.close();
    microphone = undefined;
    peaks.delete(LOCAL_USER);
  }

  function exit() {
    closeMicrophone();
    line?.close();
    loudspeaker?.close();
    line = loudspeaker = undefined;
  }

  // There is no video and one way out for the sound, and the relay knows from the seats who may speak.
  const nothingToDo = async () => {};

  return {
    addListener: async (listener) => void listeners.add(listener),
    removeListener: async (listener) => void listeners.delete(listener),
    setReceiveMode: nothingToDo,
    setAudioRoute: nothingToDo,
    switchRole: nothingToDo,

    enterRoom: async ({ userSig }) => {
      loudspeaker = openLoudspeaker();
      line = openRelayLine(address, userSig, {
        onPacket: (speaker, samples) => {
          measure(speaker, samples);
          loudspeaker?.play(speaker, samples);
        },
        onOpen: () => tell({ kind: 'connected' }),
        onLost: () => {
          // A voice from before the outage must not be reported after it.
          peaks.clear();
          tell({ kind: 'error' });
        },
      });
    },

    setVolumeInterval: async (ms) => {
      clearInterval(reportTimer);
      if (ms > 0) reportTimer = setInterval(report, ms);
    },

    startLocalAudio: async () => {
      if (!line) throw new Error('The microphone is only opened within a room');
      microphone ??= openMicrophone({
        onPacket: (samples) => {
          measure(LOCAL_USER, samples);
          line?.send(samples);
        },
        onLost: () => tell({ kind: 'error', message: '麦克风已断开，请关闭后重新开启' }),
      });
      await microphone.opened;
      loudspeaker?.wake();
    },

    stopLocalAudio: async () => closeMicrophone(),
    exitRoom: async () => exit(),

    destroy: async () => {
      exit();
      clearInterval(reportTimer);
      listeners.clear();
    },
  };
}
