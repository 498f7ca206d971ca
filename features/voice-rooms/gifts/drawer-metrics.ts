/*
 * Computes the sizes of the gift drawer from the window and its bottom inset, and keeps nothing
 * between calls. The width comes first: it gives the scale, the paddings and the tile width, and
 * these give the heights of the parts. Those heights are added up around one and two rows of
 * tiles, and the panel gets the height of two rows, cut to what the window allows.
 */
import { clampNumber } from '@/core/clamp';

const VOICE_ROOM_GIFT_COLUMNS = 4;
const VOICE_ROOM_GIFT_BASE_WIDTH = 426;
const VOICE_ROOM_GIFT_MAX_WIDTH = 540;
const NARROWEST = 320;
const TALLEST = 540;
const TILE_ASPECT_RATIO = 0.82;

export const RECIPIENT_NAME_LINE = 12.5;
export const QUANTITY_ROW_GAP = 8;

export type GiftDrawerMetrics = ReturnType<typeof getGiftDrawerMetrics>;

type Window = { width: number; height: number; bottomInset: number };

/**
 * Rounds after clamping; as the limits are whole numbers, the result stays within them.
 */
const within = (value: number, min: number, max: number) => Math.round(clampNumber(value, min, max));

export function getGiftDrawerMetrics({ width, height, bottomInset }: Window) {
  // NaN and 0 fall back to the base width. A window of 300 is raised to 320, so the drawer can be
  // wider than the window.
  const drawerWidth = Math.max(NARROWEST, width || VOICE_ROOM_GIFT_BASE_WIDTH);
  const contentWidth = Math.min(drawerWidth, VOICE_ROOM_GIFT_MAX_WIDTH);
  const scale = clampNumber(contentWidth / VOICE_ROOM_GIFT_BASE_WIDTH, 0.88, 1.12);

  const horizontalPadding = within(contentWidth * 0.04, 14, 20);
  const gridGap = within(contentWidth * 0.018, 7, 10);
  // The 2 makes up for the padding of 1 on either side of the grid in gift-grid.
  const gridWidth = contentWidth - 2 * horizontalPadding - 2;
  // Rounded down, because four tiles a fraction too wide would push the last into the next row. At
  // a width of 390: (356 - 3 × 7) / 4 = 83.75, so 83.
  const giftTileWidth = Math.floor((gridWidth - (VOICE_ROOM_GIFT_COLUMNS - 1) * gridGap) / VOICE_ROOM_GIFT_COLUMNS);
  const giftGridVerticalPadding = within(9 * scale, 8, 11);

  const recipientAvatarSize = within(contentWidth * 0.088, 35, 41);
  const recipientVerticalPadding = within(5 * scale, 4, 6);
  const recipientRowMinHeight = Math.ceil(recipientAvatarSize + RECIPIENT_NAME_LINE + 2 * recipientVerticalPadding + 4);
  const headingVerticalPadding = within(7 * scale, 6, 8);
  const headingMinHeight = Math.ceil(20 * scale + 2 * headingVerticalPadding);
  const tabsMinHeight = within(36 * scale, 33, 40);
  const walletHeight = within(60 * scale, 54, 66);
  const sendButtonHeight = within(46 * scale, 42, 50);
  const sendActionVerticalPadding = within(8 * scale, 7, 10);
  const quantityRowHeight = within(32 * scale, 29, 36);

  // Two rows of tiles where there is room, and never less than one.
  const aboveGrid = headingMinHeight + recipientRowMinHeight + tabsMinHeight;
  const belowGrid = quantityRowHeight + QUANTITY_ROW_GAP + sendButtonHeight + 2 * sendActionVerticalPadding + 1;
  const withoutTiles = aboveGrid + belowGrid + 2 * giftGridVerticalPadding;
  const oneRow = withoutTiles + Math.ceil(giftTileWidth / TILE_ASPECT_RATIO);
  const twoRows = withoutTiles + Math.ceil((2 * giftTileWidth) / TILE_ASPECT_RATIO + gridGap);
  const usableHeight = Math.max(0, (height || 0) - Math.max(0, bottomInset || 0));
  // For 390 × 844 with an inset of 34, 0.68 of 810 is 551, but 540 × 0.915 = 494 is less and wins.
  // Without the wallet's 55 the panel gets 439, a little under the 446 of two full rows.
  const cap = Math.round(Math.min(usableHeight * (drawerWidth > contentWidth ? 0.8 : 0.68), TALLEST * scale));

  return {
    deviceScale: scale,
    drawerWidth,
    contentWidth,
    horizontalPadding,
    gridGap,
    giftTileWidth,
    giftTileImageSize: within(giftTileWidth * 0.63, 46, 62),
    giftTileAspectRatio: TILE_ASPECT_RATIO,
    giftGridVerticalPadding,
    recipientAvatarSize,
    recipientNameFontSize: 10,
    recipientLabelWidth: within(38 * scale, 35, 43),
    recipientVerticalPadding,
    recipientRowMinHeight,
    recipientSelectAllWidth: within(56 * scale, 52, 64),
    recipientSelectAllHeight: within(31 * scale, 28, 35),
    headingVerticalPadding,
    headingMinHeight,
    tabsMinHeight,
    walletHeight,
    walletPillHeight: within(41 * scale, 37, 45),
    walletDividerMargin: within(contentWidth * 0.021, 8, 12),
    sendButtonHeight,
    sendActionVerticalPadding,
    quantityRowHeight,
    panelHeight: within(twoRows, oneRow, Math.max(oneRow, cap - walletHeight)),
  };
}
