import { useWindowDimensions } from 'react-native';

/**
 * A picture at the top of a page takes at most half of a low window, or nothing would tell that there is more below.
 * Undefined for a page drawn ahead of time, without a window.
 */
function useWidest(ratio: number): number | undefined {
  const { height } = useWindowDimensions();
  return height > 0 ? (height / 2) * ratio : undefined;
}

export function useTopPictureWidth(width: number, ratio: number): number {
  return Math.min(width, useWidest(ratio) ?? width);
}

/** For one that fills its column. */
export function useTopPicture(aspectRatio: number) {
  return { width: '100%', maxWidth: useWidest(aspectRatio), alignSelf: 'center', aspectRatio } as const;
}
