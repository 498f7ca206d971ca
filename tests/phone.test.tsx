// Every screen as Android draws it, signed in, against the real service and its socket.
import { type ChildProcess, spawn } from 'node:child_process';
import { once } from 'node:events';
import { format } from 'node:util';
import { runInThisContext } from 'node:vm';

import { act, renderRouter, screen } from 'expo-router/testing-library';
import { StyleSheet } from 'react-native';

import { addressesByArea } from './addresses.ts';

const mockStore = new Map([['privacy_consent_v1', 'accepted']]);
let mockOrigin = '';

jest.mock('@/core/platform/service-origin', () => ({ defaultServiceOrigin: mockOrigin }));
jest.mock('expo-secure-store', () => ({
  getItemAsync: async (key: string) => mockStore.get(key) ?? null,
  setItemAsync: async (key: string, value: string) => void mockStore.set(key, value),
  deleteItemAsync: async (key: string) => void mockStore.delete(key),
}));
jest.mock('react-native-screens', () => ({ ...jest.requireActual('react-native-screens'), enableScreens() {} }));
// The preset has no classes for the player and the recorder.
jest.mock('expo-audio', () => {
  const device = { addListener: () => ({ remove() {} }), play() {}, pause() {}, release() {}, async seekTo() {} };
  return { RecordingPresets: {}, useAudioRecorder: () => device, createAudioPlayer: () => device };
});
jest.mock('react-native-webview', () => ({ WebView: 'WebView' }));
jest.mock('@react-native-community/datetimepicker', () => ({}));
// What a 'use dom' file draws is a browser's business.
jest.mock('expo/dom/internal', () => ({ WebView: 'WebView' }));
// The real one hides why a view could not be loaded.
jest.mock('@/ui/lazy-view', () => ({
  lazyView: (load: () => Promise<unknown>) => require('react').lazy(async () => ({ default: await load() })),
}));

/** The preset puts stubs in place of the network; outside jest's sandbox Node still has its own. */
const node: typeof globalThis = runInThisContext('globalThis');
let service: ChildProcess;
let calls = 0;
let frames = 0;
let unanswered = 0;
let faults: string[] = [];

beforeAll(async () => {
  service = spawn(process.execPath, ['service/main.ts'], { env: { ...process.env, PORT: '0' } });
  const [greeting] = await once(service.stdout!, 'data');
  mockOrigin = `http://127.0.0.1:${/localhost:(\d+)/.exec(String(greeting))![1]}`;

  // Node takes the headers in the place where a phone takes the protocols.
  globalThis.WebSocket = function (url: string, _protocols: null, options: never) {
    const socket = new node.WebSocket(url, options);
    socket.addEventListener('message', () => frames++);
    return socket;
  } as never;
  globalThis.fetch = async (url, options) => {
    calls++;
    unanswered++;
    try {
      // A kept connection would be closed by the service while jest stands still to translate a screen.
      const headers = new node.Headers(options?.headers);
      headers.set('Connection', 'close');
      const reply = await node.fetch(url, { ...options, headers });
      await reply.clone().arrayBuffer();
      if (!reply.ok) faults.push(`${reply.status} from ${url}`);
      return reply;
    } catch (error) {
      // A screen would show its failure in place of its data, and pass.
      if (!options?.signal?.aborted) faults.push(`No answer from ${url}: ${(error as Error).cause ?? error}`);
      throw error;
    } finally {
      unanswered--;
    }
  };
  jest.spyOn(console, 'error').mockImplementation((...parts) => void faults.push(format(...parts)));
});

afterAll(() => {
  // Or it would try again for ever, and jest would never end.
  require('@/core/realtime/message-socket').messageSocket.disconnect();
  service.kill();
  // The app keeps a failed connection to itself.
  expect(frames).toBeGreaterThan(0);
});

let signedIn = '';

async function signIn(mobile: string) {
  if (mobile === signedIn) return;
  // Not imported above: the app reads the service's address as soon as it is loaded.
  const { loginWithPassword } = require('@/core/account/sign-in');
  const { completeAccountLogin } = require('@/core/account/lifecycle');
  await completeAccountLogin(await loginWithPassword({ mobile, password: 'talvo123' }));
  signedIn = mobile;
}

const laidOut = new WeakSet<object>();

/** Nothing measures here, and some views draw only once they know their width. */
function layOut() {
  for (const view of screen.container.queryAll((view) => view.props.onLayout && !laidOut.has(view))) {
    laidOut.add(view);
    view.props.onLayout({ persist() {}, nativeEvent: { layout: { x: 0, y: 0, width: 390, height: 844 } } });
  }
}

/** The router's helper stops the clock: it goes on only while no call is out, so none can time out. */
async function comeToRest() {
  for (let quietRounds = 0; quietRounds < 3;) {
    const before = calls;
    await act(async () => {
      await new Promise((resolve) => node.setTimeout(resolve, 5));
      await jest.advanceTimersByTimeAsync(unanswered ? 0 : 50);
      layOut();
    });
    quietRounds = unanswered === 0 && calls === before ? quietRounds + 1 : 0;
  }
}

/** What the types let through and only a browser understands: its elements and its units. */
const browserOnly = () =>
  screen.container
    .queryAll(() => true)
    .flatMap(({ type, props }) => [`<${type}>`, ...Object.values(StyleSheet.flatten(props.style) ?? {})])
    .filter((value) => typeof value === 'string' && /^<[a-z]|\d(d?v[hw]|r?em)\b|\b(calc|var|env)\(/.test(value));

describe.each(addressesByArea)('@$area', ({ addresses }) => {
  it.each(addresses)('a phone opens $path', async ({ path, as }) => {
    faults = [];
    await signIn(as);
    await renderRouter('./app', { initialUrl: path });
    await comeToRest();
    expect([...faults, ...browserOnly()]).toEqual([]);
    expect(screen.queryByText(/^(登录后查看|页面出错了)$/)).toBeNull();
  });
});
