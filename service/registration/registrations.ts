import { timeText } from '../frame/times.ts';
import type { Party, Person } from '../people/person.ts';
import type { PlatformTeam } from '../teams/platform-teams.ts';
import type { Entry, Project, Tournament } from '../tournaments/tournaments.ts';
import { type Bill, billRecord } from './bills.ts';

export type Mode = 'online' | 'offline';
export type Status = 'draft' | 'submitted' | 'approved' | 'rejected' | 'withdrawn' | 'locked' | 'cancelled';
export type Place = { tournament: Tournament; project: Project };

export type Payment = {
  id: number;
  /** The how-manyeth of its registration. */
  round: number;
  payer: Person;
  bill: Bill;
  /** Chosen only by those who play alone. */
  mode?: Mode;
  paidAt: number;
  refund: { at: number; reason: string } | null;
};

type Common = Place & {
  id: number;
  players: Party[];
  /** As last written down; `statusOf` of the desk knows of approvals since. */
  status: Status;
  submittedAt: number;
  /** When it was or will be decided; 0: nobody looks at it. */
  reviewAt: number;
  /** Why it was rejected. */
  remark: string;
  /** The current one last. */
  payments: Payment[];
  /** Its place among the project's participants. */
  entry: Entry | null;
};

export type Signup = Common & { kind: 'solo'; player: Person; mode: Mode };

export type Squad = Common & {
  kind: 'squad';
  team: PlatformTeam;
  /** Within its team and project. */
  no: number;
  contact: number;
  /** Empty while it may play. */
  disqualifiedFor: string;
  /** A rank of 0: none yet. */
  result: { rank: number; matches: number; wins: number };
};

export type Registration = Signup | Squad;

const blank = (id: number, place: Place, players: Party[]): Common => ({
  id,
  tournament: place.tournament,
  project: place.project,
  players,
  status: 'draft',
  submittedAt: 0,
  reviewAt: 0,
  remark: '',
  payments: [],
  entry: null,
});

export const newSignup = (id: number, place: Place, player: Person, mode: Mode): Signup => ({
  ...blank(id, place, [player]),
  kind: 'solo',
  player,
  mode,
});

export const newSquad = (id: number, place: Place, team: PlatformTeam, no: number): Squad => ({
  ...blank(id, place, []),
  kind: 'squad',
  team,
  no,
  contact: 0,
  disqualifiedFor: '',
  result: { rank: 0, matches: 0, wins: 0 },
});

export const squadName = ({ team, no }: Squad) => `${team.name} ${no}队`;

/** Whether it holds a place in its project. */
export const isEntered = ({ status }: Registration) => ['submitted', 'approved', 'locked'].includes(status);

export const canWithdraw = ({ status, project, disqualifiedFor }: Squad) =>
  (status === 'submitted' || status === 'approved') && !project.isLocked && !disqualifiedFor;

export const includes = ({ players }: Registration, { id }: Party) => players.some((player) => player.id === id);

/** How it stands among the participants. */
export function entrantOf(registration: Registration): Omit<Entry, 'id'> {
  const { players } = registration;
  if (registration.kind === 'solo') {
    return { name: registration.player.nickname, avatar: registration.player.avatar, players, club: null };
  }
  const { id, name, logo, members } = registration.team;
  const club = { id, name, avatar: logo, players: members.map(({ who }) => who) };
  return { name: squadName(registration), avatar: logo, players, club };
}

/** The news from which its players find it again. */
export function noticeOf(registration: Registration) {
  const { id, tournament, project } = registration;
  const [who, link] =
    registration.kind === 'solo'
      ? ['你', { notification_type: 'personal_registration', signup_id: id }]
      : [`「${squadName(registration)}」`, { notification_type: 'platform_squad', squad_id: id }];
  return {
    kind: 'xitong' as const,
    title: `报名已提交：${project.name}`,
    content: `${who}已报名${tournament.name}，审核结果请查看报名详情。`,
    link: { ...link, comp_id: tournament.id, category_id: project.id },
  };
}

export const paymentRecord = ({ id, round, bill, paidAt, refund }: Payment) => ({
  id,
  // The time in 14 digits and the id in 8.
  order_no: timeText(paidAt).replace(/\D/g, '') + String(id).padStart(8, '0'),
  round_no: round,
  status: refund ? 'refunded' : 'paid',
  paid_at: paidAt,
  amount_diamonds: bill.amount,
  ...billRecord(bill),
});
