import { createStore } from '@/core/store';

import type { LiveRoom } from '../live-room';
import type { VoiceRoomSeat } from '../records';

export type RoomSoundState = {
  rtcState: 'idle' | 'connecting' | 'ready' | 'failed';
  /** From a start of the microphone until the engine has confirmed that it is off. */
  mayBeCapturing: boolean;
  speakingUids: string[];
};

/** The sound of one stay: it begins with the room's first snapshot, and ends with the room. */
export function createRoomSound(_room: LiveRoom) {
  return { state: createStore<RoomSoundState>({ rtcState: 'idle', mayBeCapturing: false, speakingUids: [] }) };
}

export const isVoiceRoomSeatSpeaking = (seat: VoiceRoomSeat, speakingUids: string[]) =>
  seat.mic_enabled &&
  !seat.mic_muted &&
  !seat.mic_forced_muted &&
  seat.connection_status !== 'away' &&
  speakingUids.includes(seat.uid);
