type AudioSession = { type: 'auto' | 'playback' };

/**
 * An iPhone's silent switch silences a room too, unless the page says that it plays something. While it says so, it gets
 * no microphone. Other browsers have no such thing.
 */
export const audioSession: AudioSession = (navigator as { audioSession?: AudioSession }).audioSession ?? {
  type: 'auto',
};
