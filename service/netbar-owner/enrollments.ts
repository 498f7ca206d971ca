import { Refusal } from '../frame/calls.ts';
import type { Clock } from '../frame/clock.ts';
import type { Venue, Venues } from '../home-netbar/venues.ts';
import type { Person } from '../people/person.ts';
import { REVIEW_TAKES } from './review.ts';

/** What an applicant tells of the venue that is to be. */
export type VenueSketch = Pick<Venue, 'name' | 'region' | 'street' | 'phone' | 'intro' | 'cover' | 'avatar' | 'tags'>;

type Particulars = { entity: string; creditCode: string; venue: VenueSketch; license: number; authorization: number };

export type Application = Particulars & { status: 'pending' | 'rejected' | 'approved'; rejectReason?: string };

export type Enrollments = ReturnType<typeof createEnrollments>;

export function createEnrollments(clock: Clock, venues: Venues) {
  /** Everybody's latest. */
  const applications = new Map<Person, Application>();

  function approve(person: Person, application: Application) {
    const id = Math.max(...venues.all.map((venue) => venue.id)) + 1;
    person.netbarNo = `A${1000 + id}`;
    const bare = { isOpen: true, rating: 0, hours: '', album: [], tournaments: [], regulars: 0 };
    // First in the list, where its owner will look for it.
    venues.all.unshift({ ...application.venue, ...bare, id, no: person.netbarNo });
    application.status = 'approved';
  }

  return {
    applications,

    apply(person: Person, particulars: Particulars) {
      if (person.settings.is_renzheng !== 1) throw new Refusal('请先完成实名认证');
      const status = applications.get(person)?.status;
      if (status === 'pending') throw new Refusal('申请正在审核中，请勿重复提交');
      if (status === 'approved') throw new Refusal('当前账号已是网吧负责人');
      const application: Application = { ...particulars, status: 'pending' };
      applications.set(person, application);
      clock.after(REVIEW_TAKES, () => approve(person, application));
    },
  };
}
