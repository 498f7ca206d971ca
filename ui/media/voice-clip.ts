/** The player of a list item; what it lacks is skipped. */
type VoicePlayer = {
  play?: () => unknown;
  pause?: () => unknown;
  seekTo?: (seconds: number) => unknown;
};

type PlayOptions = {
  /** Switches the phone's audio to playback. */
  beforePlay?: () => Promise<unknown>;
};

type VoiceTimes = {
  startedAtMs?: number | null;
  endedAtMs?: number | null;
  recorderDurationMillis?: number | null;
  stateDurationMillis?: number | null;
};

export const MIN_CHAT_VOICE_SECONDS = 2;

async function ignoreFailure(step: () => unknown) {
  try {
    await step();
  } catch {
    // A player that is already gone needs no pause.
  }
}

/** Lets one clip play at a time, each from its beginning. */
export function createSingleVoicePlaybackController() {
  let active: { id: string; player: VoicePlayer } | null = null;

  const clear = (id?: string) => {
    if (!id || id === active?.id) active = null;
  };

  return {
    getActiveId: () => active?.id ?? null,

    play: async (id?: string, player?: VoicePlayer, { beforePlay }: PlayOptions = {}) => {
      if (!id || !player) return;
      const previous = active;
      if (previous && previous.id !== id) void ignoreFailure(() => previous.player.pause?.());
      const own = { id, player };
      active = own;
      await beforePlay?.();
      await ignoreFailure(() => player.seekTo?.(0));
      // Meanwhile the user may have paused it or started another.
      if (active === own) await player.play?.();
    },

    pause: (id?: string, player?: VoicePlayer) => {
      void ignoreFailure(() => player?.pause?.());
      clear(id);
    },

    /** Before a recording, which would take in whatever plays. */
    pauseActive: () => {
      void ignoreFailure(() => active?.player.pause?.());
      clear();
    },

    clear,
  };
}

export const chatVoicePlaybackController = createSingleVoicePlaybackController();

const finiteNumber = (value?: number | null) => (Number.isFinite(Number(value)) ? Number(value) : 0);

/** Whole seconds, at least one; whichever clock counted longest is right. */
export function getVoiceDurationSeconds(times: VoiceTimes): number {
  const startedAt = finiteNumber(times.startedAtMs);
  const longest = Math.max(
    startedAt > 0 ? finiteNumber(times.endedAtMs) - startedAt : 0,
    finiteNumber(times.recorderDurationMillis),
    finiteNumber(times.stateDurationMillis),
  );
  return Math.max(1, Math.round(longest / 1000));
}

export const isVoiceDurationTooShort = (seconds?: number | null): boolean =>
  finiteNumber(seconds) < MIN_CHAT_VOICE_SECONDS;
