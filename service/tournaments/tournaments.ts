import { games } from '../companions/games.ts';
import type { Clock } from '../frame/clock.ts';
import type { Party } from '../people/person.ts';

/** From the one second to the other. */
export type Span = { from: number; to: number };

/** A standing team of the platform, or friends who play together once. */
export type Team = { id: number; name: string; avatar: string; players: Party[] };

/** Whoever plays in a project: a team, or one player alone. */
export type Entry = {
  id: number;
  name: string;
  avatar: string;
  players: Party[];
  /** The standing team that sent them. */
  club: Team | null;
};

export type Project = {
  id: number;
  name: string;
  game: number;
  /** Players sign up alone, as friends, or are sent by their standing team. */
  kind: 'solo' | 'friends' | 'squad';
  teamSize: number;
  /** 0: whoever comes. */
  limit: number;
  /** Diamonds. */
  fee: number;
  feeIsPerPerson: boolean;
  /** Yuan, for all winners together. */
  prize: number;
  place: 'online' | 'offline' | 'both';
  isLocked: boolean;
  isCancelled: boolean;
  entries: Entry[];
};

export type Photo = { id: number; url: string; width: number; height: number };

export type Tournament = {
  id: number;
  name: string;
  brief: string;
  picture: string;
  square: string;
  organizer: string;
  undertaker: string;
  venue: string;
  phone: string;
  isHot: boolean;
  signup: Span;
  dates: Span;
  projects: Project[];
  photos: Photo[];
};

/** Whoever isn't known yet has only a description, like the winner of a group. */
export type Side = Entry | string;

export type Recording = { in: ('file' | 'stream' | 'elsewhere')[]; seconds: number; views: number };

export type Match = {
  id: number;
  tournament: Tournament;
  project: Project;
  stage: { id: number; name: string };
  round: string;
  group: string;
  /** To come, running, over. */
  status: 0 | 1 | 2;
  /** One side has nobody to play against. */
  isBye: boolean;
  /** 0: not settled yet. */
  start: number;
  end: number;
  sides: [Side, Side];
  score: [number, number];
  recording: Recording | null;
};

export type RecordedMatch = Match & { recording: Recording };

export const gameOfProject = ({ game }: Project) => games.find(({ id }) => id === game)!;

export const signupOf = ({ from, to }: Span, now: number) => (now < from ? 'upcoming' : now < to ? 'open' : 'closed');

export function statusOf({ signup, dates }: Tournament, now: number) {
  if (now >= dates.to) return 'ended';
  if (now >= dates.from) return 'running';
  return signupOf(signup, now) === 'open' ? 'signup' : 'pending';
}

/** After every other time. */
const UNSETTLED = 1e12;
const timeOf = ({ start }: Match) => start || UNSETTLED;
const turnOf = (match: Match) => [timeOf(match), -match.start, 2 * UNSETTLED - match.start][match.status]!;

export function winnerOf({ status, isBye, score, sides }: Match): Side | null {
  if (status !== 2 || isBye) return null;
  return score[0] > score[1] ? sides[0] : sides[1];
}

/** What one can still join comes first, what is over last. */
const order = ['signup', 'running', 'pending', 'ended'];

export type Tournaments = ReturnType<typeof createTournaments>;

export function createTournaments(clock: Clock, all: Tournament[], matches: Match[]) {
  const rankOf = (tournament: Tournament) => order.indexOf(statusOf(tournament, clock.now()));

  return {
    all,
    byId: (id: number) => all.find((tournament) => tournament.id === id) ?? null,
    matchById: (id: number) => matches.find((match) => match.id === id) ?? null,

    find: (keyword: string, status: string, isHot: boolean) =>
      all
        .filter(
          (tournament) =>
            tournament.name.toLowerCase().includes(keyword) &&
            (!status || statusOf(tournament, clock.now()) === status) &&
            (!isHot || tournament.isHot),
        )
        .toSorted((one, other) => rankOf(one) - rankOf(other)),

    /** In the order they are played. */
    matchesOf: (tournament: number, project: number) =>
      matches
        .filter((match) => match.tournament.id === tournament && (!project || match.project.id === project))
        .toSorted((one, other) => timeOf(one) - timeOf(other)),

    /** Of all tournaments: those that just began first, then the next, then the latest. */
    findMatches: (keyword: string) =>
      matches.filter((match) => isAbout(match, keyword)).toSorted((one, other) => turnOf(one) - turnOf(other)),

    /** The latest first. */
    findRecorded: (keyword: string, leastViews: number) =>
      matches
        .filter((match): match is RecordedMatch => match.recording !== null)
        .filter((match) => match.recording.views >= leastViews && isAbout(match, keyword))
        .toSorted((one, other) => other.end - one.end),
  };
}

const namesOf = (side: Side) =>
  typeof side === 'string' ? [] : [side.name, ...side.players.map(({ nickname }) => nickname)];

const isAbout = ({ tournament, sides }: Match, keyword: string) =>
  [tournament.name, ...sides.flatMap(namesOf)].some((name) => name.toLowerCase().includes(keyword));
