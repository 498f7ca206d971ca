import { Refusal } from '../frame/calls.ts';
import type { Ground } from '../ground.ts';
import type { Party, Person } from '../people/person.ts';
import { type Entry, type Project, type Tournament, signupOf } from '../tournaments/tournaments.ts';

/** A member's place in a team, or an application for one. */
export type Seat = { id: number; player: Party; since: number };

export type Profile = { name: string; logo: string; intro: string };

/** Friends who play one project of one tournament together. */
export type TemporaryTeam = Profile & {
  id: number;
  tournament: Tournament;
  project: Project;
  captain: Party;
  /** The captain first. */
  members: Seat[];
  applications: Seat[];
  /** Handed in for the qualification check; the roster stands still meanwhile. */
  isSubmitted: boolean;
};

/** Seconds that a captain without an account takes to accept. */
const ACCEPTS_AFTER = 20;

const seats = (list: Seat[], { id }: Party) => list.some(({ player }) => player.id === id);

export function roleIn({ captain, members, applications }: TemporaryTeam, person: Party) {
  if (captain.id === person.id) return 'captain';
  if (seats(members, person)) return 'member';
  return seats(applications, person) ? 'applicant' : 'none';
}

const isFull = ({ members, project }: TemporaryTeam) => members.length >= project.teamSize;
export const isRecruiting = (team: TemporaryTeam) => !team.isSubmitted && !isFull(team);

function ensureOpenRoster(team: TemporaryTeam) {
  if (team.isSubmitted) throw new Refusal('战队已提交报名资格审核，撤回后才能调整队员');
}

function ensureRoom(team: TemporaryTeam) {
  ensureOpenRoster(team);
  if (isFull(team)) throw new Refusal('战队人数已满');
}

function dropApplication(team: TemporaryTeam, seat: Seat) {
  team.applications = team.applications.filter((other) => other !== seat);
}

/** Between the entries of the tournaments' sample data and those of the registrations. */
const FIRST_ENTRY = 70_000;

/** Among the project's participants. Name and logo may still be edited, so they are read from the team. */
const entryOf = (team: TemporaryTeam): Entry => ({
  id: FIRST_ENTRY + team.id,
  get name() {
    return team.name;
  },
  get avatar() {
    return team.logo;
  },
  players: team.members.map(({ player }) => player),
  club: null,
});

export function createTemporaryTeams({ clock, people }: Ground, all: TemporaryTeam[]) {
  const seatsOf = (team: TemporaryTeam) => [...team.members, ...team.applications];
  let lastSeat = Math.max(0, ...all.flatMap(seatsOf).map(({ id }) => id));
  const seatFor = (player: Party): Seat => ({ id: ++lastSeat, player, since: clock.now() });
  for (const team of all) if (team.isSubmitted) team.project.entries.push(entryOf(team));

  /** Those that somebody is in or has applied to, the newest first. */
  const of = (person: Party) => all.filter((team) => roleIn(team, person) !== 'none').toReversed();

  /** One team a person in each project, and only while it takes entries. */
  function ensureMayEnter(person: Party, tournament: Tournament, project: Project) {
    if (project.isLocked || signupOf(tournament.signup, clock.now()) !== 'open') throw new Refusal('该项目报名已关闭');
    if (of(person).some((team) => team.project === project)) {
      throw new Refusal(`你已加入或申请了「${project.name}」的战队`);
    }
  }

  function accept(team: TemporaryTeam, seat: Seat) {
    ensureRoom(team);
    dropApplication(team, seat);
    team.members.push(seat);
  }

  return {
    all,
    of,
    accept,
    reject: dropApplication,
    byId: (id: number) => all.find((team) => team.id === id) ?? null,

    seatById: (id: number) =>
      all.flatMap((team) => seatsOf(team).map((seat) => ({ team, seat }))).find(({ seat }) => seat.id === id) ?? null,

    /** One team for each project, or none at all. */
    found(captain: Party, tournament: Tournament, projects: Project[], profile: Profile) {
      for (const project of projects) ensureMayEnter(captain, tournament, project);
      for (const project of projects) {
        const roster = { captain, members: [seatFor(captain)], applications: [] };
        all.push({ id: all.length + 1, tournament, project, ...profile, ...roster, isSubmitted: false });
      }
    },

    apply(team: TemporaryTeam, person: Person) {
      if (!person.settings.is_renzheng) throw new Refusal('请先完成实名认证，再申请加入战队');
      ensureMayEnter(person, team.tournament, team.project);
      ensureRoom(team);
      const seat = seatFor(person);
      team.applications.push(seat);
      if (people.byId(team.captain.id)) return;
      // Nobody can sign in to decide, and an application can't be withdrawn.
      clock.after(ACCEPTS_AFTER, () => (isRecruiting(team) ? accept(team, seat) : dropApplication(team, seat)));
    },

    release(team: TemporaryTeam, seat: Seat) {
      if (seat.player.id === team.captain.id) throw new Refusal('队长不能退出战队');
      ensureOpenRoster(team);
      team.members = team.members.filter((other) => other !== seat);
    },

    submit(team: TemporaryTeam) {
      const { entries, limit } = team.project;
      if (team.isSubmitted) return;
      if (!isFull(team)) throw new Refusal('战队满员后才能提交报名资格审核');
      if (limit && entries.length >= limit) throw new Refusal('该项目报名名额已满');
      team.isSubmitted = true;
      entries.push(entryOf(team));
    },

    withdraw(team: TemporaryTeam) {
      if (clock.now() > team.tournament.signup.to) throw new Refusal('已过报名截止时间，不可撤回');
      team.isSubmitted = false;
      team.project.entries = team.project.entries.filter(({ id }) => id !== FIRST_ENTRY + team.id);
    },
  };
}
