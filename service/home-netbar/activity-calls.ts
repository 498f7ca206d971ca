import { Refusal, text, whole } from '../frame/calls.ts';
import type { Person } from '../people/person.ts';
import type { Calls, World } from '../world.ts';
import { type Activity, phaseOf, readActivity } from './activities.ts';
import { itemsOf } from './records.ts';
import type { Venue } from './venues.ts';

const V3 = '/api/v3/netbar';

export function activityCalls({ signedIn }: Calls, { clock, venues, venueActivities }: World) {
  /** An empty status means any. */
  const listed = (venue: Venue, status: string) =>
    venueActivities
      .filter((activity) => activity.venue_id === venue.id && ['', activity.status].includes(status))
      .map((activity) => ({ ...activity, phase: phaseOf(activity, clock.now()) }));

  function ownActivity(owner: Person, id: unknown): Activity {
    const venue = venues.own(owner);
    const found = venueActivities.find((activity) => activity.id === whole(id) && activity.venue_id === venue.id);
    if (!found) throw new Refusal('活动不存在');
    return found;
  }

  signedIn.get(`${V3}/activity`, (asked) => itemsOf(listed(venues.find(asked.venue_id), 'published'), asked));

  signedIn.get(`${V3}/owner/activities`, ({ status }, me) => ({ items: listed(venues.own(me), text(status)) }));

  signedIn.post(`${V3}/owner/activity/save`, (asked, me) => {
    const venue_id = venues.own(me).id;
    if (whole(asked.id)) Object.assign(ownActivity(me, asked.id), readActivity(asked));
    else venueActivities.unshift({ ...readActivity(asked), id: venueActivities.length + 1, venue_id });
  });

  signedIn.post(`${V3}/owner/activity/status`, ({ id, status }, me) => {
    if (status !== 'published' && status !== 'hidden') throw new Refusal('活动状态不正确');
    ownActivity(me, id).status = status;
  });
}
