/** The local user's entry has an empty id. Volumes go from 0 to 100. */
export type VoiceVolume = { userId?: string; volume: number };

export type VoiceEngineEvent =
  | { kind: 'volumes'; volumes: VoiceVolume[] }
  /** The line stands, for the first time or again after an error without a message. */
  | { kind: 'connected' }
  | { kind: 'error'; message?: string };

export type VoiceEngineListener = (event: VoiceEngineEvent) => void;

export type VoiceCredentials = { roomId: number; sdkAppId: number; userId: string; userSig: string };

/** An anchor may send; the audience only listens. */
type VoiceRole = 'anchor' | 'audience';

/** All that a room asks of whatever carries its sound. A call that fails with a `Refusal` has a text for the user. */
export type VoiceEngine = {
  addListener: (listener: VoiceEngineListener) => Promise<void>;
  removeListener: (listener: VoiceEngineListener) => Promise<void>;
  setReceiveMode: (mode: { audio: boolean; video: boolean }) => Promise<void>;
  setAudioRoute: (route: 'loudspeaker') => Promise<void>;
  /** What fails afterwards arrives as an error event. */
  enterRoom: (entry: VoiceCredentials & { role: VoiceRole; scene: 'voice chat room' }) => Promise<void>;
  /** 0 ends the reports. */
  setVolumeInterval: (ms: number) => Promise<void>;
  switchRole: (role: VoiceRole) => Promise<void>;
  startLocalAudio: () => Promise<void>;
  stopLocalAudio: () => Promise<void>;
  /** Ends the capture too, and so does `destroy`. */
  exitRoom: () => Promise<void>;
  destroy: () => Promise<void>;
};

/** What keeps a room going while the app is in the background. */
export type VoiceBackgroundModule = {
  start: (sessionId: string) => Promise<void>;
  setMicrophoneEnabled: (sessionId: string, enabled: boolean) => Promise<void>;
  stop: (sessionId: string) => Promise<void>;
  addListener: (event: 'onHeartbeat', listener: (beat: { sessionId: string }) => void) => { remove: () => void };
};
