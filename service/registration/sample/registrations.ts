import { minutesAgo } from '../../frame/times.ts';
import type { Notices } from '../../messaging/notices.ts';
import { type People, isReadyAccount } from '../../people/people.ts';
import type { PlatformTeams } from '../../teams/platform-teams.ts';
import { billFor } from '../bills.ts';
import type { Coupons } from '../coupons.ts';
import type { Desk } from '../desk.ts';
import {
  type Registration,
  type Squad,
  type Status,
  entrantOf,
  isEntered,
  newSignup,
  newSquad,
  noticeOf,
} from '../registrations.ts';

const HOUR = 3600;
const A_DAY = 24 * 60;

export function giveCoupons(people: People, coupons: Coupons) {
  const validity = { from: minutesAgo(2 * A_DAY), to: minutesAgo(-13 * A_DAY) };
  const give = (holder: string, title: string, amount: number, leastFee: number) =>
    coupons.give(people.named(holder), {
      scene: 'tournament_registration',
      title,
      amount,
      leastFee,
      validity,
      state: 'available',
      source: '平台赠送',
    });
  give('小满不打野', '赛事报名满减券', 20, 100);
  give('小满不打野', '新人报名券', 10, 0);
  give('云川', '新人报名券', 10, 0);
}

type Sketch = Partial<Pick<Squad, 'remark' | 'disqualifiedFor' | 'result'>> & {
  /** The project. */
  in: number;
  status: Status;
  /** How often it was paid for: once, unless told. */
  rounds?: number;
  /** Whose place among the entrants it takes, so that the matches bear its result out; the last one's, unless told. */
  seat?: number;
};

const signups: Sketch[] = [
  { in: 3151, status: 'submitted' },
  { in: 3101, status: 'approved' },
  { in: 3191, status: 'approved' },
  { in: 3122, status: 'rejected', remark: '游戏昵称与实名资料不一致，请核对后重新报名。', rounds: 2 },
  { in: 3331, status: 'approved', rounds: 0 },
];

const played = (project: number, rank: number, matches: number, wins: number, seat?: number): Sketch => ({
  in: project,
  status: 'locked',
  result: { rank, matches, wins },
  seat,
});

const squads: Sketch[] = [
  { in: 3141, status: 'approved' },
  { in: 3142, status: 'approved', disqualifiedFor: '名单中有选手使用他人账号参赛。' },
  { in: 3143, status: 'submitted' },
  { in: 3061, status: 'rejected', remark: '本项目仅限女性选手参加，请调整名单。' },
  { in: 3026, status: 'locked' },
  { in: 3396, status: 'cancelled' },
  played(3171, 0, 2, 1, 1),
  played(3181, 0, 1, 1, 5),
  played(3221, 0, 0, 0),
  played(3351, 5, 3, 2, 0),
  played(3291, 3, 6, 5, 2),
  played(3321, 1, 5, 5, 4),
  played(3381, 9, 2, 1),
];

const refundReasons: Partial<Record<Status, string>> = { rejected: '报名被驳回', cancelled: '赛事取消' };

type Around = { people: People; notices: Notices; platformTeams: PlatformTeams };

/** What the ready player entered before anybody came. The balance and the coupons are what was left after it. */
export function registerEarlier({ people, notices, platformTeams }: Around, desk: Desk) {
  const payer = people.named('小满不打野');
  const team = platformTeams.teamOf(payer)!;

  function add(registration: Registration, { rounds = 1, seat = -1, ...sketch }: Sketch) {
    const { tournament, project, players, payments } = registration;
    const submittedAt = tournament.signup.from + (2 + (desk.all.length % 7)) * HOUR;
    const reviewAt = sketch.status === 'submitted' ? 0 : submittedAt + HOUR;
    Object.assign(registration, { ...sketch, submittedAt, reviewAt });

    const terms = { payer, bill: billFor(project, players), mode: 'online' as const };
    for (let round = 1; round <= rounds; round += 1) {
      const paidAt = submittedAt - (rounds - round) * HOUR;
      const reason = round < rounds ? '撤回报名' : refundReasons[sketch.status];
      const at = round < rounds ? paidAt + HOUR / 2 : reviewAt;
      payments.push({ ...terms, id: desk.nextId(), round, paidAt, refund: reason ? { at, reason } : null });
    }

    // It takes the place of one who came, so that no project is overfull and the matches know of it.
    if (isEntered(registration)) registration.entry = Object.assign(project.entries.at(seat)!, entrantOf(registration));
    desk.all.push(registration);
    for (const person of people.all.filter((one) => isReadyAccount(one) && players.includes(one))) {
      notices.add(person, { ...noticeOf(registration), at: submittedAt });
    }
  }

  for (const sketch of signups) {
    add(newSignup(desk.nextId(), desk.placeOf(sketch.in, 'solo')!, payer, 'online'), sketch);
  }
  for (const sketch of squads) {
    const squad = newSquad(desk.nextId(), desk.placeOf(sketch.in, 'squad')!, team, 1);
    const players = team.members.slice(0, squad.project.teamSize).map(({ who }) => who);
    add({ ...squad, players, contact: payer.id }, sketch);
  }
}
