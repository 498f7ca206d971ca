import { Refusal } from '@/core/errors';
import { createStore } from '@/core/store';

import type { VoiceEngine, VoiceEngineEvent, VoiceEngineListener } from './types';

const LOADING_LIMIT_MS = 10_000;

/** Listeners stay on this side of the bridge, and the end of the page is the end of its engine. */
type PageCallName = Exclude<keyof VoiceEngine, 'addListener' | 'removeListener' | 'destroy'>;
export type PageCall = { id: number; name: PageCallName; value?: unknown };
export type PageHandle = { perform: (call: PageCall) => void };

/** What a call takes back. */
const UNDOES: Partial<Record<PageCallName, PageCallName[]>> = {
  stopLocalAudio: ['startLocalAudio'],
  exitRoom: ['enterRoom', 'startLocalAudio'],
};

export type EnginePage = {
  /** A new one asks for a new web view. */
  key: number;
  address: string;
  /** The page has loaded, and takes calls through `send`. */
  onReady: (send: (call: PageCall) => void) => void;
  /** The system has ended the web view's process. */
  onGone: () => void;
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
  /** The calls that are still in force, in their order: a page that begins anew is given them again. */
  const standing = new Map<PageCallName, unknown>();
  let send: ((call: PageCall) => void) | undefined;

  const tell = (event: VoiceEngineEvent) => listeners.forEach((listener) => listener(event));
  const takeAway = () => enginePage.set(null);

  /** While there is no page nothing sounds or listens, and a call only changes what the next one is given. */
  const perform = (name: PageCallName, value?: unknown) =>
    new Promise<void>((resolve, reject) => {
      if (!send) return resolve();
      const id = (lastNumber += 1);
      waiting.set(id, (failure) => (failure === null ? resolve() : reject(new Refusal(failure))));
      send({ id, name, value });
    });

  const inPage = (name: PageCallName) => (value?: unknown) => {
    if (UNDOES[name]) UNDOES[name].forEach((undone) => standing.delete(undone));
    else standing.set(name, value);
    return perform(name, value);
  };

  function onGone() {
    const page = enginePage.get();
    if (page?.onGone !== onGone) return;
    send = undefined;
    waiting.forEach((answer) => answer(null));
    waiting.clear();
    tell({ kind: 'error' });
    // Android can't use such a view again, not even to reload it.
    enginePage.set({ ...page, key: (lastNumber += 1) });
  }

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
      reject(new Refusal('当前客户端未包含语音组件，请使用最新安装包'));
    }, LOADING_LIMIT_MS);

    enginePage.set({
      key: (lastNumber += 1),
      address,
      onReady: (sendToPage) => {
        send = sendToPage;
        standing.forEach((value, name) => {
          perform(name, value).catch(({ message }: Refusal) => tell({ kind: 'error', message }));
        });
        clearTimeout(timer);
        resolve(engine);
      },
      onGone,
      onAnswer: (id, failure) => {
        waiting.get(id)?.(failure);
        waiting.delete(id);
      },
      onEvent: tell,
    });
  });
}
