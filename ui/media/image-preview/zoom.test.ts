import { clampPreviewOffset, restingPage } from './zoom';

it.each([
  [300, 390, 2, 195],
  [-900, 844, 2, -422],
  [120, 390, 2, 120],
  [50, 390, 1, 0],
])('holds a picture moved by %s in a window of %s at scale %s at %s', (offset, size, scale, expected) =>
  expect(clampPreviewOffset(offset, size, scale)).toBeCloseTo(expected),
);

it.each([
  ['a small push', 1, 1.1, 0, 1],
  ['a long slow push', 1, 1.3, 0, 2],
  ['a short flick', 1, 0.9, -1, 0],
  ['a flick back', 1, 1.4, -1.5, 1],
  ['a wild flick', 1, 1.5, 20, 2],
  ['a flick beyond the last', 4, 4, 5, 4],
])('%s from page %s rests where expected', (_what, from, position, speed, expected) =>
  expect(restingPage(from, position, speed, 5)).toBe(expected),
);
