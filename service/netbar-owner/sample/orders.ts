import { pick } from '../../art/shapes.ts';
import { DAY, timeText } from '../../frame/times.ts';
import type { Ground } from '../../ground.ts';
import type { Bindings } from '../../home-netbar/bindings.ts';
import { BLUE_WHALE } from '../../home-netbar/sample/venues.ts';
import type { Venues } from '../../home-netbar/venues.ts';
import { HOUR, startOfDay } from '../dashboard.ts';
import type { VenueOrders } from '../orders.ts';

/** The hours at which orders ended, today's first: quiet nights, busy evenings, and one day without any. */
const days = [
  [11, 14, 15, 17, 19, 20, 21, 21, 22],
  [13, 16, 19, 20, 21, 22, 23],
  [15, 19, 20, 22],
  [],
  [18, 20, 21],
  [1, 20, 22],
  [14, 19, 21, 22],
  [16, 20, 21],
  [19, 22],
  [20, 21],
  [21],
  [17, 20],
  [19, 21, 23],
  [20, 22],
];

const prices = [180, 360, 95, 240, 520, 150, 299, 420];

type Setting = Ground & { venues: Venues; bindings: Bindings; venueOrders: VenueOrders };

export function completeOrders({ clock, people, venues, bindings, venueOrders }: Setting) {
  const venue = venues.find(BLUE_WHALE);
  const bound = bindings.at(venue, 'bound').map(({ person }) => person);
  const companions = bound.slice(0, 7);
  const customers = people.all.filter((person) => !companions.includes(person) && !person.netbarNo).slice(-8);

  const today = startOfDay(timeText(clock.now()).slice(0, 10));
  // Today's are squeezed into as much of it as has passed.
  const passed = (clock.now() - today) / DAY;
  const times = days.flatMap((hours, ago) =>
    hours.map((hour) => today - ago * DAY + Math.floor((hour + 0.5) * HOUR * (ago === 0 ? passed : 1))),
  );

  times
    .sort((one, other) => one - other)
    .forEach((at, index) => {
      const parties = { companion: pick(companions, index * index), customer: pick(customers, index * 3) };
      const scene = index % 3 ? 'offline' : 'online';
      venueOrders.add({ id: 52_001 + index, venue, ...parties, scene, paid: pick(prices, index) }, at);
    });
}
