import { playInSilentMode } from './audio-session.web';
import { FULL_SCALE, VOICE_RATE } from './packets';

/** Seconds. A voice begins this far ahead, so that a packet which is a little late leaves no gap. */
const HEAD_START = 0.1;
/** After a stall the packets come in a heap; playing them all would keep the voice behind for good. */
const LONGEST_DELAY = 0.5;

const GESTURES = ['click', 'keydown'];

/** Plays each speaker's packets one after the other, and all speakers together. */
export function openLoudspeaker() {
  const endPlaying = playInSilentMode();
  const context = new AudioContext({ sampleRate: VOICE_RATE });
  const endsAt = new Map<string, number>();

  // In a room opened by its link a browser keeps silent until the user does something. Never awaited: it may not come.
  const wake = () => void context.resume().catch(() => {});
  for (const gesture of GESTURES) window.addEventListener(gesture, wake, true);

  return {
    wake,

    play: (speaker: string, samples: Int16Array) => {
      if (context.state !== 'running') return;
      const now = context.currentTime;
      const queuedUntil = endsAt.get(speaker) ?? 0;
      const start = queuedUntil > now ? queuedUntil : now + HEAD_START;
      if (start - now > LONGEST_DELAY) return;

      const buffer = context.createBuffer(1, samples.length, VOICE_RATE);
      buffer.getChannelData(0).set(Float32Array.from(samples, (sample) => sample / FULL_SCALE));
      const source = new AudioBufferSourceNode(context, { buffer });
      source.connect(context.destination);
      source.start(start);
      endsAt.set(speaker, start + buffer.duration);
    },

    close: () => {
      for (const gesture of GESTURES) window.removeEventListener(gesture, wake, true);
      context.close().catch(() => {});
      endPlaying();
    },
  };
}
