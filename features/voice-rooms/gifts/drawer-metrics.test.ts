/*
 * Pins the drawer's sizes for a phone, a tablet, a window too low for one row, and unreadable
 * measures, which count as a width of 426 and a height of 0.
 */
import { getGiftDrawerMetrics } from './drawer-metrics';

it.each([
  [390, 844, 34, { horizontalPadding: 16, gridGap: 7, giftTileWidth: 83, walletHeight: 55, panelHeight: 439 }],
  [800, 1280, 0, { contentWidth: 540, deviceScale: 1.12, giftTileWidth: 117, panelHeight: 539 }],
  [300, 200, 0, { drawerWidth: 320, giftTileWidth: 67, panelHeight: 315 }],
  [NaN, NaN, NaN, { drawerWidth: 426, panelHeight: 366 }],
])('fits a window of %d × %d with an inset of %d', (width, height, bottomInset, sizes) => {
  expect(getGiftDrawerMetrics({ width, height, bottomInset })).toMatchObject(sizes);
});
