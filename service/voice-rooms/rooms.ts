import { Refusal, whole } from '../frame/calls.ts';
import type { Clock } from '../frame/clock.ts';
import type { Connection } from '../frame/live.ts';
import type { Gift } from '../gifts/gifts.ts';
import type { Person } from '../people/person.ts';

const FIRST_ID = 101;
const REVIEW_SECONDS = 30;
/** With the boss seat they fill two rows. */
const PLAYER_SEATS = 7;

export const roomTypes = ['游戏开黑', '交友扩列', '音乐电台', '娱乐派对'].map((title, index) => ({
  id: index + 1,
  title,
}));

export const backgrounds = ['星河', '霓虹都市', '极光', '海上明月', '落日', '声浪'].map((title, index) => ({
  id: index + 1,
  title,
  image: `/pictures/backdrop/${index}.svg`,
}));

export type Member = {
  person: Person;
  /** The devices that are in the room. */
  connections: Set<Connection>;
  /** Played by the service: needs no connection, and never leaves. */
  isRegular: boolean;
  isAway: boolean;
};

export type Seat = {
  index: number;
  type: 'owner' | 'boss' | 'player';
  person: Person | null;
  isLocked: boolean;
  isMicOn: boolean;
};

export type Line = { id: number; from: Person; at: number } & (
  | { type: 'text' | 'image' | 'system'; content: string }
  | { type: 'entry' }
  | { type: 'gift'; to: Person; gift: Gift; count: number }
);

/** What an owner writes, and the platform reviews. */
export type Looks = { title: string; notice: string; image: string };
export type Revision = Looks & { id: number; status: 'pending' | 'approved' | 'rejected'; reason: string; at: number };

type Application = Looks & { owner: Person; type: string; background: string; appliedAt: number };

export type Room = Application & {
  id: number;
  revision: Revision | null;
  isLive: boolean;
  heat: number;
  seats: Seat[];
  members: Map<Person, Member>;
  /** Who waits for the boss seat, the first one first. */
  queue: { person: Person; at: number }[];
  /** Roles and penalties hold for the person: leaving and coming back sheds none of them. */
  admins: Set<Person>;
  hosts: Set<Person>;
  muted: Set<Person>;
  sealed: Set<Person>;
  removed: Set<Person>;
  /** The oldest first. */
  lines: Line[];
  /** The value of the gifts that each has received here. */
  totals: Map<Person, number>;
  /** What the service does in the owner's place. */
  acceptsApplicants: boolean;
  playsTune: boolean;
};

export function createSeats(players: number): Seat[] {
  const types: Seat['type'][] = ['owner', ...Array<'player'>(players).fill('player'), 'boss'];
  return types.map((type, index) => ({ index, type, person: null, isLocked: false, isMicOn: false }));
}

export const seatOf = ({ seats }: Room, person: Person) => seats.find((seat) => seat.person === person);
export const ownerSeatOf = ({ seats }: Room) => seats[0]!;
export const bossSeatOf = ({ seats }: Room) => seats.at(-1)!;
export const isFree = ({ person, isLocked }: Seat) => !person && !isLocked;
export const isQueued = ({ queue }: Room, person: Person) => queue.some((entry) => entry.person === person);
export const isPresent = ({ members }: Room, person: Person) => members.get(person)?.isAway === false;
export const memberIds = ({ members }: Room) => [...members.keys()].map(({ id }) => id);

export const isHeard = (room: Room, person: Person) =>
  isPresent(room, person) && Boolean(seatOf(room, person)?.isMicOn) && !room.sealed.has(person);

export function leaveQueue(room: Room, person: Person) {
  room.queue = room.queue.filter((entry) => entry.person !== person);
}

export function sit(room: Room, seat: Seat, person: Person) {
  leaveQueue(room, person);
  Object.assign(seat, { person, isMicOn: false });
}

export function standUp(room: Room, person: Person) {
  const seat = seatOf(room, person);
  if (seat) Object.assign(seat, { person: null, isMicOn: false });
}

export function dropMember(room: Room, person: Person) {
  standUp(room, person);
  leaveQueue(room, person);
  room.members.delete(person);
}

export function addGift(room: Room, line: Line & { type: 'gift' }) {
  const value = line.gift.price * line.count;
  room.lines.push(line);
  room.totals.set(line.to, (room.totals.get(line.to) ?? 0) + value);
  room.heat += value;
}

export type Rooms = ReturnType<typeof createRooms>;

export function createRooms(clock: Clock) {
  const rooms: Room[] = [];
  let lastNumber = 0;

  /** Every revision passes, and is found to have when the room is next read. */
  function settle(room: Room) {
    const { revision } = room;
    if (revision?.status === 'pending' && clock.hasPassed(revision.at, REVIEW_SECONDS)) {
      revision.status = 'approved';
      Object.assign(room, { title: revision.title, notice: revision.notice, image: revision.image });
    }
    return room;
  }

  const all = () => rooms.map(settle);

  function find(id: unknown) {
    const room = all().find((found) => found.id === whole(id));
    if (!room) throw new Refusal('房间不存在');
    return room;
  }

  return {
    all,
    find,
    ownedBy: (person: Person) => all().find(({ owner }) => owner === person),
    isApproved: (room: Room) => clock.hasPassed(room.appliedAt, REVIEW_SECONDS),
    /** For a line, a send of gifts or a revision. */
    nextNumber: () => (lastNumber += 1),

    /** For what only those inside may do. */
    findAsMember: (id: unknown, person: Person) => {
      const room = find(id);
      if (!room.members.has(person)) throw new Refusal('请先进入房间');
      return room;
    },

    add: (application: Application) => {
      const room: Room = {
        ...application,
        id: FIRST_ID + rooms.length,
        revision: null,
        isLive: false,
        heat: 0,
        seats: createSeats(PLAYER_SEATS),
        members: new Map(),
        queue: [],
        admins: new Set(),
        hosts: new Set(),
        muted: new Set(),
        sealed: new Set(),
        removed: new Set(),
        lines: [],
        totals: new Map(),
        acceptsApplicants: false,
        playsTune: false,
      };
      rooms.push(room);
      return room;
    },
  };
}
