/** A browser runs the voice engine in the page itself. */
export const VoiceEngineHost = () => null;
