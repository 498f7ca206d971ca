import { text } from '../frame/calls.ts';
import type { Calls, World } from '../world.ts';
import { dashboardOf } from './dashboard.ts';
import { readProfile } from './profiles.ts';

export function venueCalls({ signedIn }: Calls, { venues, venueOrders, venueProfiles }: World) {
  signedIn.get('/api/v1/netbar/owner/dashboard', ({ date }, me) => {
    const venue = venues.own(me);
    return { venue_id: venue.id, ...dashboardOf(venueOrders.at(venue), text(date)) };
  });

  signedIn.post('/api/v1/netbar/owner/profile', (asked, me) =>
    venueProfiles.submit(venues.own(me), readProfile(asked)),
  );
}
