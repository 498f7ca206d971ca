import { Refusal } from '../frame/calls.ts';
import type { Clock } from '../frame/clock.ts';
import { DAY } from '../frame/times.ts';
import type { Person } from '../people/person.ts';
import type { Venue } from './venues.ts';

/** The points of each day of a round; the eighth day in a row begins the next. */
export const CHECKIN_REWARDS = [50, 50, 60, 60, 80, 80, 120];
export const POINTS_VALID_DAYS = 30;

type Checkin = { person: Person; venue: Venue; day: number; tier: number };
type Batch = { id: number; person: Person; venue: Venue; remaining: number; expiresAt: number };

/** Days are those of UTC+8. */
const dayOf = (seconds: number) => Math.floor((seconds + 8 * 3600) / DAY);

export type Points = ReturnType<typeof createPoints>;

/** One check-in a day over all venues; its points count only where they were earned. */
export function createPoints(clock: Clock) {
  const checkins: Checkin[] = [];
  const batches: Batch[] = [];

  const checkinOf = (person: Person, daysAgo = 0) =>
    checkins.find((checkin) => checkin.person === person && checkin.day === dayOf(clock.now()) - daysAgo) ?? null;

  /** The day of the round that a check-in at this venue counts as today. */
  function tierOf(person: Person, venue: Venue) {
    const yesterday = checkinOf(person, 1);
    return yesterday?.venue === venue ? (yesterday.tier % CHECKIN_REWARDS.length) + 1 : 1;
  }

  /** Those that expire first are spent first. */
  const batchesOf = (person: Person, venue: Venue) =>
    batches
      .filter((batch) => batch.person === person && batch.venue === venue)
      .filter(({ remaining, expiresAt }) => remaining > 0 && expiresAt > clock.now())
      .toSorted((one, other) => one.expiresAt - other.expiresAt);

  const balanceOf = (person: Person, venue: Venue) =>
    batchesOf(person, venue).reduce((sum, { remaining }) => sum + remaining, 0);

  function grant(person: Person, venue: Venue, remaining: number, at = clock.now()) {
    batches.push({ id: batches.length + 1, person, venue, remaining, expiresAt: at + POINTS_VALID_DAYS * DAY });
  }

  function note(person: Person, venue: Venue, tier: number, at = clock.now()) {
    const points = CHECKIN_REWARDS[tier - 1]!;
    checkins.push({ person, venue, day: dayOf(at), tier });
    grant(person, venue, points, at);
    return points;
  }

  return {
    checkinOf,
    tierOf,
    batchesOf,
    balanceOf,
    grant,
    /** A check-in without a question asked, for those of the past. */
    note,

    countToday: (venue: Venue) =>
      venue.regulars + checkins.filter((one) => one.venue === venue && one.day === dayOf(clock.now())).length,

    checkIn(person: Person, venue: Venue) {
      if (!venue.isOpen) throw new Refusal('网吧已停止营业，暂不可签到');
      const today = checkinOf(person);
      if (!today) return { points: note(person, venue, tierOf(person, venue)), duplicate: false };
      if (today.venue !== venue) throw new Refusal('今天已在其他网吧签到，明天再来吧');
      return { points: 0, duplicate: true };
    },

    spend(person: Person, venue: Venue, cost: number) {
      if (balanceOf(person, venue) < cost) throw new Refusal('本店积分不足，签到可以获得积分', 62002);
      let open = cost;
      for (const batch of batchesOf(person, venue)) {
        const taken = Math.min(open, batch.remaining);
        batch.remaining -= taken;
        open -= taken;
      }
    },
  };
}
