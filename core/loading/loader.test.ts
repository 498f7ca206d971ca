import { createAccountSessionGuard } from '@/core/account/guard';
import { AccountChanged } from '@/core/errors';

import { createLoader } from './loader';

const reply =
  <T>(value: T) =>
  async () =>
    value;
const failure = async () => Promise.reject(new Error('no'));
const append = (next: number[], held: number[]) => [...held, ...next];

function later<T>() {
  let answer!: (value: T) => void;
  const promise = new Promise<T>((resolve) => (answer = resolve));
  return { ask: () => promise, answer };
}

it('lets the newest load win, whichever reply comes last', async () => {
  const loader = createLoader<string>();
  const old = later<string>();
  const first = loader.load('first', old.ask);
  await loader.load('first', reply('new'));
  old.answer('old');
  await first;
  expect(loader.get()).toEqual({ is: 'ready', data: 'new' });
});

it('tells an ended load to stop', async () => {
  const loader = createLoader<string>();
  let signal!: AbortSignal;
  void loader.load('first', (given) => ((signal = given), new Promise(() => {})));
  expect(loader.busy).toBe(true);
  loader.stop();
  expect(signal.aborted).toBe(true);
  expect(loader.busy).toBe(false);
});

it('refuses a further page while anything runs', async () => {
  const loader = createLoader<number[]>();
  await loader.load('first', reply([1]));
  const refresh = later<number[]>();
  const refreshed = loader.load('refresh', refresh.ask);
  await loader.more(reply([2]), append);
  refresh.answer([3]);
  await refreshed;
  await loader.more(reply([4]), append);
  expect(loader.get()).toEqual({ is: 'ready', data: [3, 4] });
});

it.each([
  { drop: undefined, during: { is: 'ready', data: [1], running: 'refresh' }, after: { is: 'ready', data: [1] } },
  { drop: 'if it fails', during: { is: 'ready', data: [1], running: 'refresh' }, after: { is: 'failed' } },
  { drop: 'now', during: { is: 'loading', step: 'refresh' }, after: { is: 'failed' } },
] as const)('drops held data when asked to: $drop', async ({ drop, during, after }) => {
  const loader = createLoader<number[]>();
  await loader.load('first', reply([1]));
  const done = loader.load('refresh', failure, { drop });
  expect(loader.get()).toEqual(during);
  await done;
  expect(loader.get()).toMatchObject(after);
});

it('never shows one account what was loaded for another', async () => {
  const guard = createAccountSessionGuard();
  const loader = createLoader<string>(guard);
  await loader.load('first', reply('of nobody'));
  expect(loader.get()).toMatchObject({ is: 'failed', error: expect.any(AccountChanged) });

  guard.allowAccountSessionAccess();
  await loader.load('first', reply('of Ada'));
  const late = later<string>();
  const loading = loader.load('refresh', late.ask);
  guard.allowAccountSessionAccess();
  late.answer('of Ada');
  await loading;
  expect(loader.get()).toMatchObject({ is: 'failed', error: expect.any(AccountChanged) });

  await loader.load('first', reply('of Bo'));
  guard.allowAccountSessionAccess();
  void loader.load('quiet', () => new Promise(() => {}));
  expect(loader.get()).toEqual({ is: 'loading', step: 'quiet' });
});
