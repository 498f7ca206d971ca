import { createEmitter } from '@/core/emitter';

import type { VoiceBackgroundModule } from './types';

const HEARTBEAT_MS = 25_000;

const events = createEmitter<{ onHeartbeat: { sessionId: string } }>();
const timers = new Map<string, ReturnType<typeof setInterval>>();

/** A hidden page goes on sounding by itself, so only the heartbeat is left to do. */
export const VoiceRoomBackground: VoiceBackgroundModule | null = {
  start: async (sessionId) => {
    const beat = () => events.emit('onHeartbeat', { sessionId });
    timers.set(sessionId, setInterval(beat, HEARTBEAT_MS));
  },
  setMicrophoneEnabled: async () => {},
  stop: async (sessionId) => {
    clearInterval(timers.get(sessionId));
    timers.delete(sessionId);
  },
  addListener: (event, listener) => ({ remove: events.on(event, listener) }),
};
