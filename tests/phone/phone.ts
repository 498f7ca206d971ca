// A phone with the production bundle. Flows press, type and look on it as they do in a browser.
import type { Page } from '@playwright/test';

import { test as base, expect, session } from '../support.ts';
import { createEngine } from './engine.ts';
import { createFiles } from './files.ts';
import { createMicrophone } from './microphone.ts';
import { installModules } from './native-modules.ts';
import { createNetwork } from './network.ts';
import type { Cover } from './permission.ts';
import { type Kind, createPicker } from './picker.ts';
import { createViews } from './views.ts';
import { openWebView } from './web-view.ts';

export { expect };

type Start = {
  /** What the app kept from its last time. */
  kept: Record<string, string>;
  /** The link that starts it. */
  path?: string;
  /** What the user has taken in the picker while the system had ended the app. */
  picked?: Kind;
  /** Draws what a web view shows, which stays empty without it. */
  page?: Page;
  /** For what has to happen before a moment of the app's is over, also on a busy machine. */
  slowness?: number;
};

/** Patient, as a busy machine is slow, not wrong. */
const untilFound = <Found>(what: string, find: () => Found | undefined) =>
  expect.poll(find, { message: what, intervals: [20] }).toBeTruthy();

function startPhone(service: string, { kept, path, picked, page, slowness }: Start) {
  const faults: string[] = [];
  /** The beginning tells what broke and where. */
  const tell = (fault: unknown) => void faults.push(String((fault as Error)?.stack ?? fault).slice(0, 500));
  const url = path ? `talvo://${path}` : null;
  /** The test closes its page while the app still talks to it. */
  const tellOfPage = (fault: unknown) => page?.isClosed() || tell(fault);
  let hasLeft = false;
  let lastCall: string | undefined;

  const engine = createEngine(tell, slowness);
  const views = createViews(engine, {
    tell,
    onNew: (view) => {
      if (!page || view.name !== 'RNCWebView') return;
      const hear = (data: string) => views.send(view, 'topMessage', { data });
      openWebView(page, network.redirect(JSON.stringify(view.props)), hear).catch(tellOfPage);
    },
    onCommand: (_view, name, [script]) => {
      if (name === 'injectJavaScript') page?.evaluate(String(script)).catch(tellOfPage);
    },
  });
  const files = createFiles();
  const network = createNetwork(engine, {
    service,
    files,
    tell,
    emit: (event, values) => modules.emit(event, values),
    onAnswer: (answered) => void (lastCall && answered.includes(lastCall) && kill()),
  });
  const cover: Cover = (look) => {
    background();
    look?.();
    foreground();
  };
  const microphone = createMicrophone(engine, files, cover);

  const modules = installModules(engine, {
    reactNative: {
      ...network.modules.reactNative,
      DeviceEventManager: { invokeDefaultBackPressHandler: () => (hasLeft = true) },
      ExceptionsManager: { reportException: ({ message }: Error) => tell(message) },
      IntentAndroid: { getInitialURL: async () => url, openSettings: async () => {} },
    },
    expo: {
      ...network.modules.expo,
      ExpoAudio: microphone.module,
      ExponentImagePicker: createPicker(files, cover, picked).module,
      FileSystem: files.module,
      ExpoLinking: { getLinkingURL: () => url },
      ExpoSecureStore: {
        getValueWithKeyAsync: async (key: string) => kept[key] ?? null,
        setValueWithKeyAsync: async (value: string, key: string) => void (kept[key] = value),
        deleteValueWithKeyAsync: async (key: string) => void delete kept[key],
      },
    },
  });

  /** The user looks at something else. The phone holds the recorder before the app hears of it. */
  function background() {
    microphone.hold();
    modules.emit('appStateDidChange', { app_state: 'background' });
  }
  function foreground() {
    microphone.goOn();
    modules.emit('appStateDidChange', { app_state: 'active' });
  }
  function kill() {
    network.hangUp();
    engine.stop();
  }

  /** A finger that waits for nothing. */
  function touch(label: string) {
    const button = views.button(label);
    if (button) views.send(button, 'topClick');
  }

  engine.start();
  engine.run(modules.openApp);

  return {
    kept,
    faults,
    shown: views.shown,
    hasLeft: () => hasLeft,
    background,
    foreground,
    kill,
    /** The service does what it is asked there, and the system ends the app before it hears of it. */
    killAfter: (call: string) => void (lastCall = call),
    allowMicrophone: microphone.setRule,
    audioModes: microphone.modes,

    press: async (...labels: string[]) => {
      for (const label of labels) {
        await untilFound(`a button "${label}"`, () => views.button(label));
        touch(label);
      }
    },
    touch,

    type: async (label: string, text: string) => {
      await untilFound(`a field "${label}"`, () => views.field(label));
      views.send(views.field(label)!, 'topChange', { text, eventCount: 1 });
    },

    /** A window on top gets the key, else the app. */
    back: () => {
      const window = views.window();
      if (window) views.send(window, 'topRequestClose');
      else modules.emit('hardwareBackPress');
    },

    link: (to: string) => modules.emit('url', { url: `talvo://${to}` }),

    /** Ends when no answer is awaited and nothing new is drawn. */
    comeToRest: async () => {
      let before = '';
      const isStill = () => {
        const now = `${network.state.calls} ${views.drawings()}`;
        const isSame = now === before;
        before = now;
        return isSame && network.state.unanswered === 0;
      };
      await expect.poll(isStill, { intervals: [100] }).toBe(true);
    },
  };
}

type Phone = ReturnType<typeof startPhone>;

/** By default agreed to, and signed in when a phone number is named. */
type Visit = Partial<Start> & { as?: string };

export const test = base.extend<{ start: (visit?: Visit) => Phone }>({
  start: async ({ service }, use) => {
    const phones: Phone[] = [];
    await use(({ as, kept, ...how }: Visit = {}) => {
      const agreed = { privacy_consent_v1: 'accepted', ...(as && session(service, as)) };
      const phone = startPhone(`127.0.0.1:${service.port}`, { kept: kept ?? agreed, ...how });
      phones.push(phone);
      return phone;
    });
    for (const phone of phones) phone.kill();
    expect(phones.flatMap(({ faults }) => faults)).toEqual([]);
  },
});
