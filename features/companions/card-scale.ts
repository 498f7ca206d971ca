import { clampNumber } from '@/core/clamp';

type CardScaleOptions = { baseWidth?: number; minScale?: number; maxScale?: number };

export function getCardScale(width: number, options: CardScaleOptions = {}): number {
  const { baseWidth = 180, minScale = 0.85, maxScale = 1.15 } = options;
  return clampNumber(width / baseWidth, minScale, maxScale);
}

/** In half points, which stay sharp on a phone's screen. */
export const scaleValue = (value: number, scale: number): number => Math.round(value * scale * 2) / 2;

export const scaleFont = (value: number, width: number, options?: CardScaleOptions): number =>
  scaleValue(value, getCardScale(width, options));

/** A style of nothing but sizes, scaled. */
export const scaleSizes = <Sizes extends Record<string, number>>(sizes: Sizes, scale: number) =>
  Object.fromEntries(Object.entries(sizes).map(([name, size]) => [name, scaleValue(size, scale)])) as Sizes;
