import { Refusal } from '../errors';

type Options = { source: string; documentObject?: Document; onPlayingChange?: (isPlaying: boolean) => void };

export type WebVoicePlayer = ReturnType<typeof createWebVoicePreviewPlayer>;

const HIDDEN = { position: 'fixed', left: '-9999px', width: '1px', height: '1px', opacity: '0', pointerEvents: 'none' };
const EVENTS = ['play', 'pause', 'ended', 'error'];

/** Plays a voice in a browser, through a hidden element of the page. */
export function createWebVoicePreviewPlayer({
  source,
  documentObject = globalThis.document,
  onPlayingChange,
}: Options) {
  if (!source || !documentObject?.createElement) throw new Refusal('当前浏览器无法创建语音播放器');
  // A fresh recording lies in a video container, which not every browser takes for audio.
  const element = documentObject.createElement(source.startsWith('blob:') ? 'video' : 'audio');
  const tell = ({ type }: Event) => onPlayingChange?.(type === 'play');

  element.src = source;
  element.preload = 'auto';
  Object.assign(element.style, HIDDEN);
  for (const name of ['playsinline', 'webkit-playsinline', 'x5-playsinline']) element.setAttribute(name, '');
  for (const name of EVENTS) element.addEventListener(name, tell);
  documentObject.body?.appendChild(element);
  element.load();

  return {
    get playing() {
      return !element.paused && !element.ended;
    },

    get volume() {
      return element.volume;
    },
    set volume(volume: number) {
      element.volume = volume;
    },

    seekTo: async (seconds: number) => void (element.currentTime = seconds),
    play: () => element.play(),
    pause: () => element.pause(),

    remove: () => {
      for (const name of EVENTS) element.removeEventListener(name, tell);
      element.pause();
      // Only a load without a source lets go of the file.
      element.removeAttribute('src');
      element.load();
      element.remove();
    },
  };
}

/** From the beginning. It doesn't wait for the seek: a browser lets a voice start only within the press. */
export async function startVoicePreview({ player }: { player: WebVoicePlayer }): Promise<void> {
  player.volume = 1;
  await Promise.all([player.seekTo(0), player.play()]);
}
