import { announceAccountChange } from '@/core/account/account-change';

import { createHomePrefetchController, createPrefetch } from './prefetch';

const page = { list: [{ id: 1 }], total: 1, per_page: 10, last_page: 1 };
const homeData = { swiperList: [] };

function setup() {
  const fetchHomeIndex = jest.fn(async () => homeData);
  const cacheHomeGiftCatalog = jest.fn();
  const home = createHomePrefetchController({
    fetchHomeIndex,
    fetchFeaturedCompanions: async () => page,
    cacheHomeGiftCatalog,
  });
  return { home, fetchHomeIndex, cacheHomeGiftCatalog };
}

function later<T>() {
  let answer!: (value: T) => void;
  let fail!: (error: Error) => void;
  const promise = new Promise<T>((resolve, reject) => {
    answer = resolve;
    fail = reject;
  });
  return { promise, answer, fail };
}

beforeEach(() => {
  jest.useFakeTimers();
});

it('outlives a service that fails six times', async () => {
  const { home, fetchHomeIndex, cacheHomeGiftCatalog } = setup();
  for (let failures = 0; failures < 6; failures += 1) fetchHomeIndex.mockRejectedValueOnce(new Error('no'));
  const result = home.prefetch();
  await jest.advanceTimersByTimeAsync(6 * 800 - 1);
  expect(home.getSnapshot().status).toBe('loading');
  await jest.advanceTimersByTimeAsync(1);
  expect(await result).toEqual({ homeData, companionUserList: page.list });
  expect(cacheHomeGiftCatalog).toHaveBeenCalledWith(homeData);
});

it('gives up after the seventh try, and tells a waiter nothing of it', async () => {
  const { home, fetchHomeIndex } = setup();
  fetchHomeIndex.mockRejectedValue(new Error('no'));
  const failure = expect(home.prefetch()).rejects.toThrow('no');
  const waited = home.waitFor({ timeoutMs: 0 });
  await jest.runAllTimersAsync();
  await failure;
  expect(await waited).toBeNull();
  expect(fetchHomeIndex).toHaveBeenCalledTimes(7);
  expect(home.getSnapshot().status).toBe('error');
});

it('ends a wait after two seconds without ending the load', async () => {
  const slow = later<string>();
  const prefetch = createPrefetch(() => slow.promise);
  const waited = prefetch.waitFor();
  await jest.advanceTimersByTimeAsync(2000);
  expect(await waited).toBeNull();

  slow.answer('home');
  await jest.runAllTimersAsync();
  expect(prefetch.getSnapshot()).toEqual({ status: 'success', data: 'home', error: null, promise: null });
  expect(await prefetch.waitFor()).toBe('home');
});

it('lets only the newest load write, whichever ends last', async () => {
  const replies = [later<string>(), later<string>(), later<string>()];
  const waiting = replies.map(({ promise }) => promise);
  const prefetch = createPrefetch(() => waiting.shift()!);

  const old = prefetch.prefetch();
  expect(prefetch.prefetch()).toBe(old);
  const failing = prefetch.prefetch({ force: true });
  const newest = prefetch.prefetch({ force: true });

  replies[0]!.answer('old account');
  replies[1]!.fail(new Error('no'));
  await expect(failing).rejects.toThrow('no');
  expect(prefetch.getSnapshot()).toMatchObject({ status: 'loading', data: null, promise: newest });

  replies[2]!.answer('new account');
  expect(await newest).toBe('new account');
  expect(await old).toBe('new account');
  expect(prefetch.getSnapshot().data).toBe('new account');
});

it('keeps nothing of an account that has gone, neither held nor on its way', async () => {
  const late = later<string>();
  const load = jest.fn().mockResolvedValueOnce('held').mockReturnValueOnce(late.promise).mockResolvedValue('guest');
  const prefetch = createPrefetch<string>(load);
  await prefetch.prefetch();
  const running = prefetch.prefetch({ force: true });

  announceAccountChange();
  expect(prefetch.getSnapshot()).toMatchObject({ status: 'idle', data: null });
  late.answer('on its way');
  expect(await running).toBe('guest');
  expect(prefetch.getSnapshot().data).toBe('guest');
});
