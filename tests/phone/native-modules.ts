// What the app asks of the phone beneath it. Few answers matter: to everything else a module answers nothing.
import { randomUUID } from 'node:crypto';

import type { Engine } from './engine.ts';

type Listener = (...values: unknown[]) => void;

/** What each object of Expo's native half can do. */
class EventEmitter {
  listeners: Record<string, Set<Listener>> = {};
  addListener(event: string, listener: Listener) {
    (this.listeners[event] ??= new Set()).add(listener);
    return { remove: () => this.removeListener(event, listener) };
  }
  removeListener(event: string, listener: Listener) {
    this.listeners[event]?.delete(listener);
  }
  emit(event: string, ...values: unknown[]) {
    for (const listener of this.listeners[event] ?? []) listener(...values);
  }
}
class NativeModule extends EventEmitter {}
export class SharedObject extends EventEmitter {
  release() {}
}
class SharedRef extends SharedObject {}

/** What this build doesn't bring, and asks for nevertheless. */
const ABSENT = [
  'EXDevLauncher',
  'ExpoGo',
  'ExpoObserve',
  'ExpoUpdates',
  'NativeUnimoduleProxy',
  'StorePurchaseNative',
  'StorekitTransactionNative',
  'VoiceRoomBackground',
  'WechatNative',
];

/** A name in capitals is a class, and the end of a method's name tells whether it answers later. */
function nothing(name: string) {
  if (/^[A-Z]/.test(name)) return class extends SharedObject {};
  return name.endsWith('Async') ? async () => undefined : () => undefined;
}

/** These are asked of every object, and are no methods of a module. */
const COMMON = ['then', 'toJSON', '$$typeof'];

/** Does what it knows, and nothing for whatever else it is asked. */
export const answering = (own: object) =>
  new Proxy(own as Record<string, unknown>, {
    get: (known, name) =>
      typeof name === 'symbol' || name in known || COMMON.includes(name)
        ? Reflect.get(known, name)
        : (known[name] = nothing(name)),
  });

export type Modules = Record<string, object>;

/** Any module by its name, made when it is first asked for. */
function modules(known: Modules, create: (own: object) => object) {
  const made: Modules = {};
  return new Proxy(made, {
    get: (_, name) =>
      typeof name === 'symbol' || COMMON.includes(name) || ABSENT.includes(name)
        ? undefined
        : (made[name] ??= answering(create(known[name] ?? {}))),
  });
}

const WINDOW = { width: 390, height: 844, scale: 3, fontScale: 1 };
const constants = (values: object) => ({ getConstants: () => values });

/** The two kinds that the app has: React Native's own and Expo's. */
export function installModules({ global, run }: Engine, own: { reactNative: Modules; expo: Modules }) {
  const scripts: Record<string, () => any> = {};
  const reactNative = modules(
    {
      DeviceInfo: constants({ Dimensions: { window: WINDOW, screen: WINDOW } }),
      NativeMicrotasksCxx: { queueMicrotask: (task: () => void) => queueMicrotask(() => run(task)) },
      PlatformConstants: constants({ reactNativeVersion: { major: 0, minor: 88, patch: 2 }, Version: 35 }),
      SourceCode: constants({ scriptURL: 'assets://index.android.bundle' }),
      ...own.reactNative,
    },
    (module) => ({ ...constants({}), ...module }),
  );
  const expo = modules(
    {
      ExponentConstants: { manifest: JSON.stringify({ name: 'Talvo', slug: 'talvo', scheme: 'talvo' }) },
      ExpoCrypto: { randomUUID },
      ...own.expo,
    },
    (module) => Object.assign(new NativeModule(), module),
  );

  Object.assign(global, {
    RN$Bridgeless: true,
    RN$registerCallableModule: (name: string, get: () => unknown) => (scripts[name] = get),
    RN$LegacyInterop_UIManager_getConstants: () => ({}),
    RN$LegacyInterop_UIManager_getConstantsForViewManager: () => ({}),
    RN$LegacyInterop_UIManager_getDefaultEventTypes: () => ({}),
    __turboModuleProxy: (name: string) => reactNative[name] ?? null,
    nativeModuleProxy: reactNative,
    expo: {
      ...{ EventEmitter, NativeModule, SharedObject, SharedRef },
      modules: expo,
      getViewConfig: () => ({ validAttributes: {}, directEventTypes: {} }),
    },
  });

  return {
    openApp: () => global.RN$AppRegistry.runApplication('main', { rootTag: 1, fabric: true }, 1),
    /** Tells the scripts what happens on the phone. */
    emit: (event: string, ...values: unknown[]) => run(() => scripts.RCTDeviceEventEmitter!().emit(event, ...values)),
  };
}
