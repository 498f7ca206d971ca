import type { VoiceVolume } from '@/core/platform/voice/types';

import type { VoiceRoomSeat } from '../records';

const SPEAKING_VOLUME = 10;
const RESET_MS = 800;

/** The engine knows people as "user_12", the seats as "12". */
const uidOf = (userId: string) => /^user_(\d+)$/.exec(userId)?.[1] ?? userId;

/** A loud voice alone lights no seat: its microphone must be open too. */
export const isVoiceRoomSeatSpeaking = (seat: VoiceRoomSeat, speakingUids: readonly string[]): boolean =>
  !['', '0'].includes(seat.uid) &&
  seat.mic_enabled &&
  !seat.mic_muted &&
  !seat.mic_forced_muted &&
  seat.connection_status !== 'away' &&
  speakingUids.includes(seat.uid);

export type VoiceRoomSpeakerTracker = ReturnType<typeof createVoiceRoomSpeakerTracker>;

type Tracking = { localUserId: string; onChange?: (uids: string[]) => void };

/** Turns volume reports into the sorted uids of those who speak. Steady speaking tells nothing new. */
export function createVoiceRoomSpeakerTracker({ localUserId, onChange }: Tracking) {
  const localUid = uidOf(localUserId);
  let speakers: string[] = [];
  let timer: ReturnType<typeof setTimeout> | undefined;
  let isDisposed = false;

  function publish(uids: string[]) {
    if (uids.length === speakers.length && uids.every((uid, place) => uid === speakers[place])) return;
    speakers = uids;
    onChange?.(uids);
  }

  function reset() {
    clearTimeout(timer);
    publish([]);
  }

  return {
    reset,

    updateVolumes: (volumes: VoiceVolume[]) => {
      if (isDisposed) return;
      const loud = volumes.filter(({ volume }) => Number.isFinite(volume) && volume >= SPEAKING_VOLUME);
      publish([...new Set(loud.map(({ userId }) => (userId ? uidOf(userId) : localUid)))].sort());
      clearTimeout(timer);
      // Should the reports stop, nobody goes on speaking for ever.
      if (speakers.length > 0) timer = setTimeout(reset, RESET_MS);
    },

    removeLocalUser: () => publish(speakers.filter((uid) => uid !== localUid)),

    dispose: () => {
      isDisposed = true;
      reset();
    },
  };
}
