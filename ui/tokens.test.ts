/*
 * Checks that the light palette needs a known section right after `/events/`, in exact case, and a
 * path at all.
 */
import { isLightTournamentPath } from './tokens';

it.each([
  ['/events/detail', true],
  ['/events/match-detail/9', true],
  ['/events', false],
  ['/events/', false],
  ['/events/Detail', false],
  ['/events/index', false],
  ['/me/events/detail', false],
  [undefined, false],
])('draws %s in the light palette: %s', (path, light) => {
  expect(isLightTournamentPath(path)).toBe(light);
});
