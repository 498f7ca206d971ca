import { useQuietVoiceClip } from './use-voice-clip';
import { createSingleVoicePlaybackController } from './voice-clip';

const controller = createSingleVoicePlaybackController();

/** Lets somebody hear their own voice, stored or just recorded. It always starts from its beginning. */
export function useVoicePreview(url: string) {
  const { toggle: toggleVoicePreview, ...state } = useQuietVoiceClip(controller, url, url);
  return { ...state, toggleVoicePreview };
}
