import { getApiBaseUrl } from '@/core/api/environment';

/** A picture of a tournament, project or game; without one the app's own banner stands in. */
export function resolveMediaSource(path: string | null | undefined) {
  if (!path) return require('@/assets/images/tournament-banner.png') as number;
  if (/^https?:\/\//i.test(path)) return path;
  return `${getApiBaseUrl()}/${path.replace(/^\/+/, '')}`;
}

/** For a picture with a stand-in of its own, such as an avatar: without a path there is no source. */
export const resolveOptionalMedia = (path: string | null | undefined) => (path ? resolveMediaSource(path) : '');
