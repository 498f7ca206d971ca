import type { VoiceEngine } from './types';

/** The engine's code is fetched when the first room is entered. */
export const loadVoiceEngine = async (address: string): Promise<VoiceEngine> =>
  (await import('./engine.web')).createVoiceEngine(address);
