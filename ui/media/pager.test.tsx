import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { StyleSheet } from 'react-native';

import { Pager } from './pager';

let mockIsFocused = true;
jest.mock('expo-router', () => ({ useIsFocused: () => mockIsFocused }));

const pager = (items = [1, 2, 3]) => (
  <Pager items={items} idOf={String} renderSlide={() => null} width={300} advanceMs={3500} />
);
const current = () =>
  screen.getAllByTestId('pager-dot').findIndex((dot) => StyleSheet.flatten(dot.props.style).width === 18);
const wait = (ms: number) => act(async () => jest.advanceTimersByTime(ms));
const scrollTo = (x: number) =>
  fireEvent.scroll(screen.getByTestId('pager'), { nativeEvent: { contentOffset: { x } } });

beforeEach(async () => {
  jest.useFakeTimers();
  mockIsFocused = true;
  await render(pager());
});

it('follows a swipe once it rests, and goes on at the time it would have', async () => {
  await wait(3000);
  await scrollTo(500);
  expect(current()).toBe(0);
  await scrollTo(600);
  await screen.rerender(pager());
  expect(current()).toBe(2);
  await wait(500);
  expect(current()).toBe(0);
});

it('rests while its screen is covered', async () => {
  await wait(3500);
  mockIsFocused = false;
  await screen.rerender(pager());
  await scrollTo(0);
  await wait(3500);
  expect(current()).toBe(1);

  mockIsFocused = true;
  await screen.rerender(pager());
  await wait(3500);
  expect(current()).toBe(2);
});

it('stays on the last slide when the one on show is taken away', async () => {
  await scrollTo(600);
  await screen.rerender(pager([1, 2]));
  expect(current()).toBe(1);
});
