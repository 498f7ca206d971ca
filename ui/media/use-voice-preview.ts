import { useVoiceClip } from './use-voice-clip';
import { createSingleVoicePlaybackController } from './voice-clip';

const controller = createSingleVoicePlaybackController();

/** Lets somebody hear their own voice, stored or just recorded. `toggle` starts it from its beginning, or stops it. */
export const useVoicePreview = (url: string) => useVoiceClip(controller, url, url);
