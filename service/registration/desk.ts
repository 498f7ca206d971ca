import { Refusal } from '../frame/calls.ts';
import type { Ground } from '../ground.ts';
import type { Notices } from '../messaging/notices.ts';
import type { Party, Person } from '../people/person.ts';
import { type Project, type Tournaments, signupOf } from '../tournaments/tournaments.ts';
import { type Bill, billFor } from './bills.ts';
import type { Coupons } from './coupons.ts';
import { type Payment, type Place, type Registration, type Status, entrantOf, noticeOf } from './registrations.ts';

const SECONDS_TO_APPROVE = 30;

export type Desk = ReturnType<typeof createDesk>;

type Around = Ground & { tournaments: Tournaments; notices: Notices };

/** Where players and squads alike pay and withdraw. Who may do so is the calls' business. */
export function createDesk({ clock, people, wallet, notices, tournaments }: Around, coupons: Coupons) {
  const all: Registration[] = [];
  /** Of registrations, payments and entries, above those of the tournaments' sample data. */
  let lastId = 80_000;
  const nextId = () => ++lastId;

  const setCoupons = ({ shares }: Bill, state: 'available' | 'used') => {
    for (const { coupon } of shares) if (coupon) coupon.state = state;
  };

  return {
    all,
    nextId,
    signups: () => all.filter((one) => one.kind === 'solo'),
    squads: () => all.filter((one) => one.kind === 'squad'),
    discard: (registration: Registration) => void all.splice(all.indexOf(registration), 1),

    placeOf(id: number, kind: Project['kind']): Place | null {
      const places = tournaments.all.flatMap((tournament) =>
        tournament.projects.map((project) => ({ tournament, project })),
      );
      return places.find(({ project }) => project.id === id && project.kind === kind) ?? null;
    },

    statusOf: ({ status, reviewAt }: Registration): Status =>
      status === 'submitted' && reviewAt && clock.now() >= reviewAt ? 'approved' : status,

    /** Why the project takes no entry now; empty when it does. */
    obstacle({ tournament, project }: Place): string {
      const signup = signupOf(tournament.signup, clock.now());
      if (project.isCancelled) return '该项目已取消';
      if (project.isLocked) return '该项目报名名单已锁定';
      if (signup !== 'open') return signup === 'upcoming' ? '报名尚未开始' : '报名已截止';
      return project.limit && project.entries.length >= project.limit ? '该项目报名名额已满' : '';
    },

    billFor: ({ project }: Place, players: Party[]) => billFor(project, players, coupons.bestFor),

    /** Charges, uses the coupons and enters, or does nothing at all. */
    pay(registration: Registration, terms: Pick<Payment, 'payer' | 'bill' | 'mode'>, tooPoorCode: number): Payment {
      const { payer, bill } = terms;
      const { project, payments, players } = registration;
      if (bill.amount > payer.money) throw new Refusal('钻石余额不足，请充值后再报名', tooPoorCode);
      if (bill.amount) wallet.spend(payer, bill.amount, `赛事报名：${project.name}`);
      setCoupons(bill, 'used');

      const now = clock.now();
      const payment = { ...terms, id: nextId(), round: payments.length + 1, paidAt: now, refund: null };
      const entry = { id: nextId(), ...entrantOf(registration) };
      payments.push(payment);
      project.entries.push(entry);
      const review = { status: 'submitted', submittedAt: now, reviewAt: now + SECONDS_TO_APPROVE, remark: '' };
      Object.assign(registration, { ...review, entry });
      if (!all.includes(registration)) all.push(registration);

      for (const player of players) {
        const person = people.byId(player.id);
        if (person) notices.send(person, noticeOf(registration));
      }
      return payment;
    },

    withdraw(registration: Registration, payment: Payment) {
      const { project, entry } = registration;
      const { payer, bill } = payment;
      if (bill.amount) wallet.earn(payer, bill.amount, `报名退款：${project.name}`);
      setCoupons(bill, 'available');
      payment.refund = { at: clock.now(), reason: '撤回报名' };
      project.entries = project.entries.filter((other) => other !== entry);
      Object.assign(registration, { status: 'withdrawn', reviewAt: 0, entry: null });
    },
  };
}

/**
 * What became of each request id. A refusal is kept as well: the client has forgotten the request by
 * then, so a copy of it that arrives late must not be charged after all.
 */
export function createRequests<Paid extends Registration>() {
  type Receipt = { registration: Paid; payment: Payment };
  const outcomes = new Map<string, Receipt | Refusal>();
  const keyOf = (me: Person, requestId: string) => `${me.id} ${requestId}`;

  function outcomeOf(work: () => Receipt) {
    try {
      return work();
    } catch (error) {
      if (error instanceof Refusal) return error;
      throw error;
    }
  }

  return {
    settle(me: Person, requestId: string, work: () => Receipt): Receipt {
      const outcome = outcomes.get(keyOf(me, requestId)) ?? outcomeOf(work);
      outcomes.set(keyOf(me, requestId), outcome);
      if (outcome instanceof Refusal) throw outcome;
      return outcome;
    },

    receiptOf(me: Person, requestId: string): Receipt | null {
      const outcome = outcomes.get(keyOf(me, requestId));
      return !outcome || outcome instanceof Refusal ? null : outcome;
    },
  };
}
