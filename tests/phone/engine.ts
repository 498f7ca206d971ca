// The engine of a phone: the production bundle runs in a world of its own, with the globals and timers it finds there.
import { globSync, readFileSync } from 'node:fs';
import { isNativeError } from 'node:util/types';
import { Script, constants, createContext } from 'node:vm';

const [file] = globSync('dist-phone/_expo/static/js/android/*.js');
if (!file) throw new Error('There is no bundle for a phone yet: npm run build:phone');
/** Read once for all phones of a worker. */
const bundle = new Script(readFileSync(file, 'utf8'), { filename: file });

type Task = (...values: any[]) => unknown;

export type Engine = ReturnType<typeof createEngine>;

/** `tell` hears of what was thrown and caught by nobody. All that the app waits for takes `slowness` times as long. */
export function createEngine(tell: (fault: unknown) => void, slowness = 1) {
  const global: Record<string, any> = createContext(constants.DONT_CONTEXTIFY);
  const timers = new Set<NodeJS.Timeout>();
  let isRunning = true;

  /** Whatever reaches the scripts from outside goes through here: a fault ends the task, not the test. */
  function run(task: Task, ...values: unknown[]) {
    if (!isRunning) return;
    try {
      task(...values);
    } catch (error) {
      tell(error);
    }
  }

  function keep(timer: NodeJS.Timeout) {
    timers.add(timer);
    return Number(timer);
  }
  /** What the app gives up after so long comes late on a busy machine, which is slow, not wrong. */
  const inTime = (ms: number) => ms * Math.max(slowness, ms < 10_000 ? 1 : 4);
  const later = (task: Task, ms = 0, ...values: unknown[]) => keep(setTimeout(run, inTime(ms), task, ...values));
  const cancel = (timer?: number) => clearTimeout(timer);

  /** An answer from outside, which finds nobody once the app has ended. */
  async function arrive<Answer>(answer: Promise<Answer>): Promise<Answer> {
    await Promise.allSettled([answer]);
    return isRunning ? answer : new Promise(() => {});
  }

  /** React works in pieces: each may ask to go on. */
  function schedule(_priority: number, callback: Task) {
    const work = { callback };
    const turn = () => {
      const rest = work.callback(false);
      if (typeof rest !== 'function') return;
      work.callback = rest as Task;
      later(turn);
    };
    later(turn);
    return work;
  }

  Object.assign(global, {
    setTimeout: later,
    setInterval: (task: Task, ms = 0, ...values: unknown[]) => keep(setInterval(run, ms, task, ...values)),
    requestAnimationFrame: (task: Task) => later(() => task(performance.now()), 16),
    clearTimeout: cancel,
    clearInterval: cancel,
    cancelAnimationFrame: cancel,
    nativePerformanceNow: () => performance.now(),
    nativeRuntimeScheduler: {
      unstable_scheduleCallback: schedule,
      unstable_cancelCallback: (work: { callback: Task }) => (work.callback = () => {}),
      unstable_shouldYield: () => false,
      unstable_requestPaint() {},
      unstable_now: () => performance.now(),
      unstable_getCurrentPriorityLevel: () => 3,
      unstable_ImmediatePriority: 1,
      unstable_UserBlockingPriority: 2,
      unstable_NormalPriority: 3,
      unstable_LowPriority: 4,
      unstable_IdlePriority: 5,
    },
    nativeLoggingHook: (text: string, level: number) => level > 1 && tell(text),
    HermesInternal: { hasPromise: () => true },
    // Bytes and texts pass between the two worlds.
    ...{ ArrayBuffer, Uint8Array, TextEncoder, atob, btoa },
  });
  // So do errors, and the app asks what they are.
  Object.defineProperty(global.Error, Symbol.hasInstance, {
    value(this: unknown, error: unknown) {
      return this === global.Error ? isNativeError(error) : Function.prototype[Symbol.hasInstance].call(this, error);
    },
  });
  // What a phone's engine lacks.
  delete global.WebAssembly;
  delete global.Array.prototype.toSorted;

  return {
    global,
    run,
    later,
    arrive,
    start: () => run(() => bundle.runInContext(global)),
    stop: () => {
      isRunning = false;
      for (const timer of timers) clearTimeout(timer);
    },
  };
}
