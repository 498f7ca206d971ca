export const IMAGE_PREVIEW_MIN_SCALE = 1;
export const IMAGE_PREVIEW_DOUBLE_TAP_SCALE = 2;
export const IMAGE_PREVIEW_MAX_SCALE = 3;

const ZOOM_TOLERANCE = 0.01;

/** How far a flick carries on, in seconds of its speed. */
const FLICK_SECONDS = 0.2;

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

/** The page on which a swipe comes to rest: the nearest one, at most one away from where it began. */
export function restingPage(from: number, position: number, pagesPerSecond: number, count: number): number {
  'worklet';
  const nearest = Math.round(position + pagesPerSecond * FLICK_SECONDS);
  return clampPreviewValue(clampPreviewValue(nearest, from - 1, from + 1), 0, count - 1);
}
