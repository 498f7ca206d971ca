import { minuteText } from '@/core/time';

import type { Time, TournamentPhoto } from '../records';

export const getPhotoColumns = (width: number): number => (width >= 980 ? 4 : width >= 620 ? 3 : 2);

/** Null where the service doesn't tell both sides: such a photo can't be given its place. */
export function getPhotoAspectRatio({ width, height }: TournamentPhoto): number | null {
  return width > 0 && height > 0 ? width / height : null;
}

/** Unlike other times of a tournament, these are always seconds. */
function formatUnixTime(seconds: Time | undefined): string {
  const date = new Date(Number(seconds) * 1000);
  return date.getTime() > 0 ? minuteText(date) : '';
}

export const formatTimeRange = (start: Time | undefined, end: Time | undefined): string =>
  [formatUnixTime(start), formatUnixTime(end)].filter(Boolean).join(' - ');
