/*
 * Drives the home feed hook with fake timers and mocked loads of 100 ms, to pin down when each
 * half loads and what a failure leaves in place. The banners start from stored data, the
 * tournaments from none. The mocked focus effect only stores its callback, so a test plays a focus
 * by calling it.
 */
import { act, renderHook } from '@testing-library/react-native';

import { prefetchHomeData } from '@/core/home/prefetch';

import { prefetchHomeHotTournaments } from './hot-tournaments';
import { useHomeFeed } from './use-home-feed';

/**
 * Jest lifts the mock factories above the imports and lets them use outer variables whose names
 * start with `mock`.
 */
let mockFocus: () => void;
jest.mock('expo-router', () => ({ useFocusEffect: (effect: () => void) => (mockFocus = effect) }));
jest.mock('@/core/home/prefetch', () => ({
  getHomePrefetchSnapshot: () => ({ status: 'success', data: 'from the start' }),
  prefetchHomeData: jest.fn(),
}));
jest.mock('./hot-tournaments', () => ({
  getHomeHotTournamentSnapshot: () => ({ status: 'idle', data: [] }),
  prefetchHomeHotTournaments: jest.fn(),
}));

const home = prefetchHomeData as jest.Mock;
const hot = prefetchHomeHotTournaments as jest.Mock;
const wait = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms));
const after100 = (value: unknown) => () => new Promise((resolve) => setTimeout(resolve, 100, value));

beforeEach(() => {
  jest.useFakeTimers();
  home.mockReset().mockImplementation(after100('banners'));
  hot.mockReset().mockImplementation(after100(['cup']));
});

it('starts from what is stored, and loads again only on a later focus; each half fails alone', async () => {
  const { result } = await renderHook(useHomeFeed);
  expect(result.current).toMatchObject({ home: { data: 'from the start', loading: false }, hot: { loading: true } });
  await wait(100);
  // The first focus loads nothing, since mounting has done so already.
  await act(async () => mockFocus());
  expect(hot.mock.calls).toEqual([[{ force: false }]]);

  home.mockImplementation(after100('newer'));
  hot.mockRejectedValueOnce(new Error('lost')).mockRejectedValueOnce(new Error('lost again'));
  await act(async () => mockFocus());
  expect(hot.mock.calls).toEqual([[{ force: false }], [{ force: true }]]);
  expect(result.current.hot).toMatchObject({ data: ['cup'], error: '赛事加载失败，请重试' });

  // The other half still loads.
  await act(async () => result.current.handleRefresh());
  // The first refresh meets the second lost reply, this one gets through. The banners are still on
  // their load from the focus and join it each time, hence 2 calls against 4.
  await act(async () => result.current.handleRefresh());
  await wait(100);
  expect([home, hot].map(({ mock }) => mock.calls.length)).toEqual([2, 4]);
  expect(result.current).toMatchObject({ home: { data: 'newer', error: '' }, hot: { data: ['cup'], error: '' } });
});

it('shows a quick pull for 700 ms', async () => {
  const { result } = await renderHook(useHomeFeed);
  await wait(100);
  await act(async () => result.current.handleRefresh());
  // The loads are over after 100 ms; from then on only the minimum wait keeps the pull on show.
  await wait(699);
  expect(result.current.refreshing).toBe(true);
  await wait(1);
  expect(result.current.refreshing).toBe(false);
});
