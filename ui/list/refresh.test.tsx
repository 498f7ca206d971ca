import { act, render, renderHook, screen } from '@testing-library/react-native';
import { type GestureResponderEvent, type NativeScrollEvent, type NativeSyntheticEvent } from 'react-native';

import { AppRefreshIndicator, useAppRefreshIndicator } from './refresh';
import { useRefreshGesture } from './refresh-gesture.web';

const scrolledTo = (y: number) =>
  ({ nativeEvent: { contentOffset: { x: 0, y } } }) as NativeSyntheticEvent<NativeScrollEvent>;

it('shows the pill while the content is pulled or refreshes, on a page that can be pulled and stands at its top', async () => {
  const onScroll = jest.fn();
  const page = await renderHook(useAppRefreshIndicator, {
    initialProps: { onRefresh: jest.fn(), onScroll, refreshing: false },
  });
  const shows = async (y: number) => {
    await act(async () => page.result.current.handleRefreshScroll(scrolledTo(y)));
    return page.result.current.showRefreshIndicator;
  };
  expect([await shows(-14), await shows(-15), await shows(0)]).toEqual([false, true, false]);
  expect(onScroll).toHaveBeenCalledTimes(3);

  await page.rerender({ onRefresh: jest.fn(), onScroll, refreshing: true });
  expect(page.result.current.showRefreshIndicator).toBe(true);

  const scrolled = await renderHook(useAppRefreshIndicator, {
    initialProps: { onRefresh: jest.fn(), refreshing: false },
  });
  await act(async () => scrolled.result.current.handleRefreshScroll(scrolledTo(200)));
  await scrolled.rerender({ onRefresh: jest.fn(), refreshing: true });
  expect(scrolled.result.current.showRefreshIndicator).toBe(false);

  const plain = await renderHook(() => useAppRefreshIndicator({ refreshing: true }));
  expect(plain.result.current.showRefreshIndicator).toBe(false);
});

it('goes on with its dots where it last stopped', async () => {
  jest.useFakeTimers();
  await render(<AppRefreshIndicator visible />);
  const next = () => act(async () => jest.advanceTimersByTime(400));
  expect(screen.getByText('Talvo ing...')).toBeTruthy();
  await next();
  expect(screen.getByText('Talvo ing.')).toBeTruthy();

  await screen.rerender(<AppRefreshIndicator visible={false} />);
  await next();
  await screen.rerender(<AppRefreshIndicator visible />);
  expect(screen.getByText('Talvo ing.')).toBeTruthy();
  jest.useRealTimers();
});

const finger = (pageY: number, onContent = true, pageX = 0) =>
  ({
    currentTarget: { contains: () => onContent },
    nativeEvent: { touches: [{ pageX, pageY }], changedTouches: [{ pageX, pageY }] },
  }) as unknown as GestureResponderEvent;

it.each([
  ['a pull from the top', {}, 64, 1],
  ['a shorter one', {}, 63, 0],
  ['a pull of scrolled content', { offset: { current: 3 } }, 90, 0],
  ['a pull during a refresh', { refreshing: true }, 90, 0],
  ['a drag on a dialog of the page', { onContent: false }, 90, 0],
  ['a swipe that sinks', { aside: 120 }, 90, 0],
])('in a browser %s refreshes or not', async (_, state, distance, refreshes) => {
  const { onContent, aside, ...options } = {
    onContent: true,
    aside: 0,
    refreshing: false,
    offset: { current: 0 },
    ...state,
  };
  const onRefresh = jest.fn();
  const setPulled = jest.fn();
  const { result } = await renderHook(() => useRefreshGesture({ onRefresh, setPulled, ...options }));
  result.current.onTouchStart?.(finger(100, onContent));
  result.current.onTouchMove?.(finger(100 + distance, onContent, aside));
  result.current.onTouchEnd?.(finger(100 + distance, onContent, aside));
  expect(onRefresh).toHaveBeenCalledTimes(refreshes);
  expect(setPulled).toHaveBeenLastCalledWith(false);
});
