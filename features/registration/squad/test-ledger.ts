// For tests: a signup page with its real protocol and store, before a small service of its own.
import type { Href } from 'expo-router';

import type { Fields } from '@/core/api/readers';
import { readDetail } from '@/features/teams/records';
import { normalizeTournamentBootstrap } from '@/features/tournaments/records';

import { createSquadRegistrationRequests } from '../attempts/squad-attempts';
import type { SignupRouteParams } from '../kit/signup-params';
import { createSquadProtocol } from '../squad-api';
import { type createStorm, plainFee } from '../testing/storm';
import type { SignupMeans } from './signup-page';
import { describeSignup } from './signup-state';
import { createSquadSignup } from './squad-signup';

export const PROJECT = 5;
export const MEMBERS = [7, 8, 9, 10];

/**
 * A withdrawal turns `status` from `paid` to `refunded` and the entry stays in the list, so
 * refunds can still be counted afterwards.
 */
type Payment = { id: number; squad_id: number; payer_user_id: number; amount_diamonds: number; status: string };
/**
 * `owner` is the user id of the captain. `ids` and `contact` stay empty and 0 until a roster is
 * saved, unless `addSquad` is given others.
 */
type Squad = { id: number; owner: number; squad_no: number; status: string; ids: number[]; contact: number };

/**
 * Replies follow one envelope: code 1 for success, another code with a message for a refusal.
 */
const ok = (data?: unknown) => ({ code: 1, data });
const refused = (code: number) => ({ code, msg: `拒绝 ${code}` });

/** Every user captains a team. It settles each request id once, but would take a second registration of a squad. */
export function createLedger() {
  const squads: Squad[] = [];
  const payments: Payment[] = [];
  // Keeps the outcome of each request id, either the payment or the refusal code, so that a
  // repeated submission gets its first outcome again.
  const settled = new Map<unknown, Payment | number>();
  // An object rather than a plain number, because tests change `unitFee` from outside and the
  // closures below must see the new value.
  const terms = { unitFee: 50 };
  // Squads and payments draw from the same counter, so a squad and a payment never share an id.
  let lastId = 0;

  // Changes whenever the fee or the roster does. A fee of 50 with members 7 and 8 gives `50a78`,
  // padded on the left with zeros to 64 characters.
  const versionOf = (squad: Squad) => `${terms.unitFee}a${squad.ids.join('')}`.padStart(64, '0');

  // The given fields win over the defaults. The stored object itself is returned, so changing it
  // later changes what the ledger answers.
  function addSquad(owner: number, fields: Partial<Squad> = {}) {
    const squad = { id: ++lastId, owner, squad_no: 1, status: 'draft', ids: [], contact: 0, ...fields };
    squads.push(squad);
    return squad;
  }

  // Gives the payment on success and a refusal code otherwise; callers tell them apart by
  // `typeof`.
  function charge(squad: Squad | undefined, sent: Fields): Payment | number {
    if (!squad) return 32016;
    if (sent.quote_version !== versionOf(squad)) return 32014;
    // The amount booked is the one the client sent. What ties it to the current fee and roster is
    // the version compared above.
    const amount_diamonds = Number(sent.expected_fee_diamonds);
    payments.push({ id: ++lastId, squad_id: squad.id, payer_user_id: squad.owner, amount_diamonds, status: 'paid' });
    squad.status = 'submitted';
    return payments.at(-1)!;
  }

  // `findLast` picks the newest payment, so a squad that was withdrawn and paid again shows the
  // later one. `JSON` drops the payment field while it is undefined.
  const recordOf = (squad: Squad) => ({
    ...squad,
    team_size: 2,
    can_withdraw: true,
    contact_user_id: squad.contact,
    members: squad.ids.map((user_id) => ({ user_id })),
    payment: payments.findLast((payment) => payment.squad_id === squad.id),
  });

  function answer(kind: string, sent: Fields, userId: number): unknown {
    // Squads are looked up among the user's own, so another account's squad id is answered like
    // one that does not exist. The kinds that can do without a squad are handled before the check
    // for a missing one.
    const own = squads.filter(({ owner }) => owner === userId);
    const squad = own.find(({ id }) => id === sent.squad_id);
    if (kind === 'registration-list') {
      const category = { id: PROJECT, team_size: 2, signup_status: 'open', fee_diamonds: 2 * terms.unitFee };
      return ok({ category, team: { id: userId, is_captain: true }, list: own.map(recordOf) });
    }
    if (kind === 'create') {
      // A create that arrives twice finds its number taken and is refused, so it leaves one squad.
      if (own.some(({ squad_no }) => squad_no === sent.squad_no)) return refused(0);
      return ok(addSquad(userId, { squad_no: Number(sent.squad_no) }));
    }
    if (kind === 'submit-registration' || kind === 'payment-result') {
      const isSubmit = kind === 'submit-registration';
      // If `request-1` arrives twice, the second skips `charge` and reads the first outcome.
      // Refusals are remembered too, so a new try needs a new id. `payment-result` only looks up
      // and never charges.
      if (isSubmit && !settled.has(sent.request_id)) settled.set(sent.request_id, charge(squad, sent));
      const payment = settled.get(sent.request_id) ?? 0;
      // An id that was never settled counts as 0, which is a number like the refusal codes. A
      // submission returns its own code, while a result query answers 32017 for both cases.
      if (typeof payment === 'number') return refused(isSubmit ? payment : 32017);
      // The two kinds name the squad's state differently: `status` after a submission,
      // `squad_status` in a result query.
      return ok({
        payment,
        [isSubmit ? 'status' : 'squad_status']: own.find(({ id }) => id === payment.squad_id)?.status,
      });
    }
    if (!squad) return refused(32016);
    if (kind === 'payment-quote') {
      // For a unit fee of 50 and two members the original amount is 100. It is repeated as
      // `fee_diamonds`, since there is no discount.
      const fee = plainFee(terms.unitFee, squad.ids);
      const quote = { squad_id: squad.id, payer_user_id: userId, category_id: PROJECT, balance_diamonds: 9999 };
      return ok({ ...quote, ...fee, fee_diamonds: fee.original_amount_diamonds, quote_version: versionOf(squad) });
    }
    if (kind === 'update-roster') Object.assign(squad, { ids: sent.member_user_ids, contact: sent.contact_user_id });
    // Once a squad is no longer a draft this removes nothing, yet the reply is still a success.
    if (kind === 'discard' && squad.status === 'draft') squads.splice(squads.indexOf(squad), 1);
    // The payment must still be `paid`, so a withdrawal that arrives twice changes nothing the
    // second time. A late one names its old payment and cannot refund a newer one.
    const paid = payments.find(({ id, status }) => id === sent.payment_id && status === 'paid');
    if (kind === 'withdraw-registration' && paid) [paid.status, squad.status] = ['refunded', 'withdrawn'];
    return ok();
  }

  return { squads, payments, terms, addSquad, answer };
}

/** One phone: its pages share the store of attempts. */
export function createPhone(storm: ReturnType<typeof createStorm>) {
  // Protocol and attempts are made once per phone, so a reopened page finds the attempts that an
  // earlier page left in storage.
  const protocol = createSquadProtocol(storm.client, storm.account);
  const attempts = createSquadRegistrationRequests({
    storage: storm.storage,
    environment: 'https://x',
    request: protocol.requestPlatformSquadRegistration,
    newRequestId: storm.uuid,
  });
  // The default address asks for the second category, the one with the `platform_squad` signup
  // model.
  const tournament = normalizeTournamentBootstrap({
    categories: [{ category_id: 4 }, { category_id: PROJECT, signup_model: 'platform_squad' }],
  });
  const team = readDetail({ members: MEMBERS.map((user_id) => ({ user_id })) });

  function openPage(address: Partial<SignupRouteParams> = {}, means: Partial<SignupMeans> = {}) {
    // Spreading `told` into the page copies references to these arrays, so tests see later
    // entries, and emptying an array there empties the one being written to.
    const told = { opened: [] as Href[], toasts: [] as string[], prompts: [] as Href[] };
    const signup = createSquadSignup(
      { tournamentId: '1', categoryId: String(PROJECT), ...address },
      {
        account: storm.account,
        protocol,
        attempts,
        // Tournament, team and wallet answer at once, without waiting for a storm step, unless a
        // test passes its own in `means`.
        getBootstrap: async () => tournament,
        getTeam: async () => team,
        // The user id is read at the time of the call, so after a switch the wallet belongs to the
        // new account.
        getWallet: async () => ({ id: storm.userId(), money: 9999 }),
        open: (href) => told.opened.push(href),
        toast: ({ message }) => told.toasts.push(message),
        promptLogin: (href) => told.prompts.push(href),
        ...means,
      },
    );
    // Focus comes before the return, as on a screen that has just opened; a test need not call it
    // first.
    signup.focus();
    return {
      ...signup,
      ...told,
      // Computed anew on each call. A view that was kept does not follow the store.
      view: () => describeSignup(signup.get()),
      // The array's entries are evaluated from left to right, so the blur ends before the focus
      // begins.
      comeBack: () => [signup.blur(), signup.focus()],
      close: signup.blur,
    };
  }

  return { attempts, openPage };
}
export type TestPage = ReturnType<ReturnType<typeof createPhone>['openPage']>;
