export const IMAGE_PREVIEW_MIN_SCALE = 1;
export const IMAGE_PREVIEW_DOUBLE_TAP_SCALE = 2;
export const IMAGE_PREVIEW_MAX_SCALE = 3;

const ZOOM_TOLERANCE = 0.01;

/** How far a flick carries on, in seconds of its speed. */
const FLICK_SECONDS = 0.3;

/** The share of a page that has to be pushed aside to turn it. */
const TURN_SHARE = 0.2;

export function clampPreviewValue(value: number, minimum: number, maximum: number): number {
  'worklet';
  return Math.min(Math.max(value, minimum), maximum);
}

export function isZoomedScale(scale: number): boolean {
  'worklet';
  return scale > IMAGE_PREVIEW_MIN_SCALE + ZOOM_TOLERANCE;
}

/** Keeps the edge of a zoomed picture from leaving the edge of the window. */
export function clampPreviewOffset(offset: number, windowSize: number, scale: number): number {
  'worklet';
  const limit = (windowSize * (scale - 1)) / 2;
  return clampPreviewValue(offset, -limit, limit);
}

/** The page on which a swipe that began on page `from` comes to rest: that one or a neighbour. */
export function restingPage(from: number, position: number, pagesPerSecond: number, count: number): number {
  'worklet';
  const push = position - from + pagesPerSecond * FLICK_SECONDS;
  const turn = Math.abs(push) > TURN_SHARE ? Math.sign(push) : 0;
  return clampPreviewValue(from + turn, 0, count - 1);
}
