import { getApiBaseUrl } from '@/core/api/environment';

/** A picture of a tournament, project or game; without one the app's own banner stands in. */
export function resolveMediaSource(path: string | null | undefined) {
  if (!path) return require('@/assets/images/tournament-banner.png') as number;
  if (/^https?:\/\//i.test(path)) return path;
  return `${getApiBaseUrl()}/${path.replace(/^\/+/, '')}`;
}
