/*
 * Answers the calls about venues. The list holds open venues only, while a venue asked for by its
 * number is found even when closed. Both show today's check-ins, counted anew for each answer.
 */
import { text } from '../frame/calls.ts';
import { listItem } from '../tournaments/records.ts';
import type { Calls, World } from '../world.ts';
import { itemsOf, venueRecord } from './records.ts';
import { ads } from './sample/venues.ts';
import type { Venue } from './venues.ts';

const LEVELS = ['province_code', 'city_code', 'district_code'] as const;

export function venueCalls({ signedIn }: Calls, { clock, venues, points, tournaments }: World) {
  const shown = (venue: Venue) => ({ ...venueRecord(venue), today_checkin_count: points.countToday(venue) });

  signedIn.get('/api/v4/netbar/venues', (asked) => {
    const open = venues.all.filter(({ isOpen }) => isOpen);
    // An empty code fits every region, so a province code alone lets through all of its cities.
    const found = open.filter(({ region }) =>
      LEVELS.every((level) => ['', region[level]].includes(text(asked[level]))),
    );
    // Taken from the open venues, not the found ones, so a filter never shortens the choice of
    // regions.
    const regions = new Map(open.map(({ region }) => [region.district_code || region.city_code, region]));
    return { ...itemsOf(found.map(shown), asked), regions: [...regions.values()] };
  });

  signedIn.get('/api/v4/netbar/venue', ({ venue_no }) => shown(venues.findByNo(text(venue_no))));

  signedIn.get('/api/v2/netbar/ads', () => ({ items: ads }));

  signedIn.get('/api/v3/netbar/tournaments', (asked) => {
    // An id without a tournament becomes an empty list, which flatMap drops.
    const held = venues.find(asked.venue_id).tournaments.flatMap((id) => tournaments.byId(id) ?? []);
    return itemsOf(
      held.map((tournament) => listItem(tournament, clock.now())),
      asked,
    );
  });
}
