import { Refusal, whole } from '../frame/calls.ts';
import type { People } from '../people/people.ts';
import type { Person } from '../people/person.ts';

/** A city without districts leaves those two empty. */
export type Region = Record<`${'province' | 'city' | 'district'}_${'code' | 'name'}`, string>;

export type Venue = {
  id: number;
  /** The public number, like A1007. */
  no: string;
  name: string;
  /** A closed venue is in no list, but its page is still found. */
  isOpen: boolean;
  region: Region;
  /** Below the district. */
  street: string;
  rating: number;
  hours: string;
  intro: string;
  tags: string[];
  avatar: string;
  cover: string;
  album: string[];
  phone: string;
  /** The ids of the tournaments that are held there. */
  tournaments: number[];
  /** Check-ins of a day by guests who have no account here. */
  regulars: number;
};

export type Venues = ReturnType<typeof createVenues>;

export function createVenues(people: People, all: Venue[]) {
  function found(venue: Venue | undefined): Venue {
    if (!venue) throw new Refusal('网吧不存在或已下线');
    return venue;
  }

  const runBy = ({ netbarNo }: Person) => all.find((venue) => venue.no === netbarNo) ?? null;

  return {
    all,
    /** By the `venue_id` of a call; refuses one that is unknown. */
    find: (id: unknown) => found(all.find((venue) => venue.id === whole(id))),
    findByNo: (no: string) => found(all.find((venue) => venue.no === no)),
    runBy,
    /** For an owner's calls; refuses everybody else. */
    own: (person: Person) => {
      const venue = runBy(person);
      if (!venue) throw new Refusal('当前账号不是网吧负责人');
      return venue;
    },
    /** Null for most: the service decides in their place. */
    ownerOf: ({ no }: Venue) => people.all.find((person) => person.netbarNo === no) ?? null,
  };
}
