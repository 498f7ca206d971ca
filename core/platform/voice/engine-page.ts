import { Refusal } from '@/core/errors';
import { createStore } from '@/core/store';

import type { VoiceEngine, VoiceEngineEvent, VoiceEngineListener } from './types';

const LOADING_LIMIT_MS = 10_000;

/** Listeners stay on this side of the bridge, and the end of the page is the end of its engine. */
export type PageCallName = Exclude<keyof VoiceEngine, 'addListener' | 'removeListener' | 'destroy'>;
export type PageCall = { id: number; name: PageCallName; value?: unknown };
export type PageHandle = { perform: (call: PageCall) => void };

export type EnginePage = {
  key: number;
  address: string;
  /** The page has loaded, and takes calls through `send`. */
  onReady: (send: (call: PageCall) => void) => void;
  /** `failure` is null after a success, else the text for the user, which may be empty. */
  onAnswer: (id: number, failure: string | null) => void;
  onEvent: (event: VoiceEngineEvent) => void;
};

/** The web view that a phone's root draws: there is one while there is an engine. */
export const enginePage = createStore<EnginePage | null>(null);

let lastNumber = 0;

/** Has the page drawn, and resolves with an engine whose calls go to the one in there. */
export function openEnginePage(address: string): Promise<VoiceEngine> {
  const listeners = new Set<VoiceEngineListener>();
  const waiting = new Map<number, (failure: string | null) => void>();
  let send: ((call: PageCall) => void) | undefined;

  const tell = (event: VoiceEngineEvent) => listeners.forEach((listener) => listener(event));
  const takeAway = () => enginePage.set(null);

  const inPage = (name: PageCallName) => (value?: unknown) =>
    new Promise<void>((resolve, reject) => {
      const id = (lastNumber += 1);
      waiting.set(id, (failure) => (failure === null ? resolve() : reject(new Refusal(failure))));
      send?.({ id, name, value });
    });

  const engine: VoiceEngine = {
    addListener: async (listener) => void listeners.add(listener),
    removeListener: async (listener) => void listeners.delete(listener),
    setReceiveMode: inPage('setReceiveMode'),
    setAudioRoute: inPage('setAudioRoute'),
    enterRoom: inPage('enterRoom'),
    setVolumeInterval: inPage('setVolumeInterval'),
    switchRole: inPage('switchRole'),
    startLocalAudio: inPage('startLocalAudio'),
    stopLocalAudio: inPage('stopLocalAudio'),
    exitRoom: inPage('exitRoom'),
    destroy: async () => takeAway(),
  };

  return new Promise((resolve, reject) => {
    const timer = setTimeout(() => {
      takeAway();
      reject(new Error('The page of the voice engine did not load'));
    }, LOADING_LIMIT_MS);

    enginePage.set({
      key: (lastNumber += 1),
      address,
      onReady: (sendToPage) => {
        // The system ended the web view's process: the page has begun anew, outside the room.
        if (send) tell({ kind: 'error' });
        send = sendToPage;
        clearTimeout(timer);
        resolve(engine);
      },
      onAnswer: (id, failure) => {
        waiting.get(id)?.(failure);
        waiting.delete(id);
      },
      onEvent: tell,
    });
  });
}
