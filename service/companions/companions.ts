import type { Ground } from '../ground.ts';
import type { Party, Person } from '../people/person.ts';
import { games } from './games.ts';

/** Diamonds for one unit; at 0 the unit is not offered. */
export type Price = { unit: string; amount: number };

export type Review = { author: Party; stars: number; text: string; at: number };

/** What a companion sends in for review. */
export type Application = {
  city: string;
  skill: string;
  region: string;
  position: string;
  style: string;
  intro: string;
  screenshot: string;
  voice: { url: string; seconds: number };
  prices: Price[];
  album: string[];
};

/** One game that one companion plays for others, from the application on. */
export type Companion = Application & {
  id: number;
  person: Person;
  /** The id of the game. */
  game: number;
  /** 0 under review, 1 passed, 3 refused. */
  status: 0 | 1 | 3;
  refusal: string;
  /** Until it has passed once it is a mere application, and not in the workspace. */
  isCertified: boolean;
  isPaused: boolean;
  isInPerson: boolean;
  travelFee: number;
  notice: string;
  labels: string[];
  rating: number;
  orders: number;
  /** The newest first. */
  reviews: Review[];
};

const REVIEW_TAKES = 20;

export type Companions = ReturnType<typeof createCompanions>;

export function createCompanions({ clock, people }: Ground, all: Companion[]) {
  let lastId = all.at(-1)!.id;
  const lastSent = new Map<Companion, object>();

  const onShow = () => all.filter(({ status, person }) => status === 1 && people.all.includes(person));

  function sendForReview(companion: Companion, changes: Partial<Application>) {
    Object.assign(companion, changes, { status: 0, refusal: '' });
    lastSent.set(companion, changes);
    clock.after(REVIEW_TAKES, () => {
      if (lastSent.get(companion) === changes) Object.assign(companion, { status: 1, isCertified: true });
    });
  }

  return {
    all,
    /** What buyers may see. */
    onShow,
    of: (person: Person) => onShow().filter((companion) => companion.person === person),
    /** In whatever state of review. */
    ownedBy: (person: Person) => all.filter((companion) => companion.person === person),
    /** What somebody works with, also while a change to it is under review. */
    certifiedOf: (person: Person) => all.filter((companion) => companion.person === person && companion.isCertified),
    sendForReview,

    apply: (person: Person, game: number, application: Application) => {
      const companion: Companion = {
        ...application,
        id: ++lastId,
        person,
        game,
        status: 0,
        refusal: '',
        isCertified: false,
        isPaused: false,
        isInPerson: false,
        travelFee: 0,
        notice: '',
        labels: [],
        rating: 0,
        orders: 0,
        reviews: [],
      };
      all.push(companion);
      sendForReview(companion, application);
    },

    remove: (companion: Companion) => void all.splice(all.indexOf(companion), 1),
  };
}

export const gameOf = ({ game }: Companion) => games.find(({ id }) => id === game)!;

/** The one that lists show. */
export const firstPrice = ({ prices }: Companion) => prices.find(({ amount }) => amount > 0);

export const priceRecords = ({ prices }: Companion) => prices.map(({ unit, amount }) => ({ body: unit, zhi: amount }));
