/*
 * Builds the routes to posts, topics and profiles and opens them. The id checks sit here, so
 * callers may pass an empty id and nothing happens.
 */
import { openRoute } from '@/ui/page/open-route';

export type SquareDetailRouteParams = { id: string };

/**
 * Apart from openPost, so that a route can be handed on without being opened.
 */
export const postRoute = (id: string) =>
  ({ pathname: '/circle/details', params: { id } satisfies SquareDetailRouteParams }) as const;

export const topicRoute = (id: string) => ({ pathname: '/circle/tags', params: { id } }) as const;

// A record without its id leads nowhere.

export function openPost(id: string): void {
  if (id) openRoute(postRoute(id));
}

export function openTopic(id: string): void {
  if (id) openRoute(topicRoute(id));
}

export function openProfile(id: string): void {
  if (id) openRoute({ pathname: '/home/user-profile', params: { id } });
}
