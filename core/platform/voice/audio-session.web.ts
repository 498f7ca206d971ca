type AudioSession = { type: 'auto' | 'playback' };

const LOOKS_EVERY_MS = 500;

/**
 * An iPhone's silent switch silences a room too, unless the page says that it plays something. While it says so, nobody
 * gets a microphone, be it for the room or for a message in a chat over it. Other browsers have no such thing. Returns
 * the end of it.
 */
export function playInSilentMode(): () => void {
  const { audioSession, mediaDevices } = navigator as Navigator & { audioSession?: AudioSession };
  if (!audioSession || !mediaDevices) return () => {};
  const { getUserMedia } = mediaDevices;
  let asked = 0;
  let tracks: MediaStreamTrack[] = [];

  function look() {
    tracks = tracks.filter(({ readyState }) => readyState === 'live');
    const type = asked || tracks.length ? 'auto' : 'playback';
    if (audioSession!.type !== type) audioSession!.type = type;
  }

  mediaDevices.getUserMedia = async (wanted) => {
    asked += 1;
    look();
    try {
      const stream = await getUserMedia.call(mediaDevices, wanted);
      tracks.push(...stream.getTracks());
      return stream;
    } finally {
      asked -= 1;
    }
  };
  look();
  // Nothing tells when a page gives its microphone back.
  const timer = setInterval(look, LOOKS_EVERY_MS);
  return () => {
    clearInterval(timer);
    mediaDevices.getUserMedia = getUserMedia;
    audioSession.type = 'auto';
  };
}
