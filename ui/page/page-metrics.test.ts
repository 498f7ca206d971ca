import { getPageContentWidth } from './page-metrics';

it.each([
  [375, {}, 335],
  [767, {}, 727],
  [768, {}, 720],
  [2000, {}, 1200],
  [0, {}, 350],
  [NaN, {}, 350],
  [10, {}, 0],
  [375, { horizontalInset: 0 }, 375],
  [375, { horizontalInset: -4 }, 335],
  [375, { minWidth: 900, maxWidth: 760 }, 900],
])('a window %s wide with %o leaves %s', (width, options, content) => {
  expect(getPageContentWidth(width, options)).toBe(content);
});
