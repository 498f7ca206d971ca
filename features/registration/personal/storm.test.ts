import type { Fields } from '@/core/api/readers';

import { createPersonalRegistrationStore } from '../attempts/personal-attempts';
import { createPersonalProtocol } from '../personal-api';
import { samplePayment, sampleQuote, sampleRegistration } from '../testing/personal-samples';
import { STORM_USERS, createStorm } from '../testing/storm';
import type { SignupData } from './signup-data';
import { type PersonalSignupPage, createPersonalSignupPage } from './signup-page';
import { canPrepare, isRegistered, takesSignup } from './signup-state';

const RUNS = 1000;
const STEPS = 250;

type Payment = ReturnType<typeof samplePayment> & { userId: number };

/** Settles each request id once, but would take a second registration: only the client prevents that. */
function createLedger() {
  const payments: Payment[] = [];
  const settled = new Map<unknown, Payment | 'refused'>();
  const terms = { price: 120 };

  const live = (userId: number) => payments.filter((one) => one.userId === userId && one.status === 'paid');
  const version = (mode: unknown) => `${terms.price}${mode === 'online' ? 'a' : 'b'}`.padStart(64, '0');
  const registrationOf = (payment: Payment) =>
    sampleRegistration({
      status: payment.status === 'paid' ? 0 : 3,
      participant: { user_id: payment.userId, nickname: '' },
      payment,
      payments: [payment],
    });
  const found = (payment: Payment | 'refused' | undefined, code: number) =>
    typeof payment === 'object' ? { code: 1, data: registrationOf(payment) } : { code, msg: '不行' };

  function charge({ quote_version, amount_diamonds, participation_mode }: Fields, userId: number) {
    if (quote_version !== version(participation_mode)) return 'refused';
    const payment = { ...samplePayment({ id: payments.length + 1, amount_diamonds, participation_mode }), userId };
    payments.push(payment);
    return payment;
  }

  function answer(kind: string, sent: Fields, userId: number) {
    if (kind === 'result') return found(settled.get(sent.request_id), 33004);
    if (kind === 'submit') {
      if (!settled.has(sent.request_id)) settled.set(sent.request_id, charge(sent, userId));
      return found(settled.get(sent.request_id), 33002);
    }
    if (kind === 'withdraw') {
      const payment = payments.find(({ id }) => id === sent.payment_id)!;
      payment.status = 'refunded';
      return found(payment, 0);
    }
    const latest = payments.findLast((one) => one.userId === userId);
    const quote = {
      participation_mode: sent.participation_mode,
      quote_version: version(sent.participation_mode),
      can_submit: live(userId).length === 0,
      latest_registration: latest ? registrationOf(latest) : null,
    };
    return { code: 1, data: sampleQuote(quote, terms.price) };
  }

  return { payments, terms, live, answer };
}

/** What a player does next who wants to be registered; a disabled button takes no press. */
function goOn(page: PersonalSignupPage) {
  const state = page.get();
  if (state.confirmTarget) return page.confirmRegistration();
  if (state.withdrawTarget) return page.withdrawRegistration();
  if (state.loadError) return page.reloadPage();
  if (!state.entry.hasAgreed) page.toggleAgreement();
  if (canPrepare(page.get())) return page.prepareRegistration();
}

async function weather(seed: number) {
  const ledger = createLedger();
  const storm = createStorm(seed, ledger.answer);
  const request = createPersonalProtocol(storm.client, storm.account);
  const attempts = createPersonalRegistrationStore({ ...storm.storage, request, uuid: storm.uuid, environment: 'x' });

  let page!: PersonalSignupPage;
  let hasLeft = false;
  function reopen() {
    page?.blur();
    hasLeft = false;
    page = createPersonalSignupPage({
      params: { tournamentId: '1', categoryId: '5' },
      account: storm.account,
      request,
      attempts,
      loadData: async () => ({ modes: 'both', tournament: { comp_id: '1' } }) as SignupData,
      open: { success: () => (hasLeft = true), detail: () => {}, agreement: () => {} },
    });
    void page.focus();
  }

  const mishaps = [
    reopen,
    storm.switchAccount,
    () => (ledger.terms.price += 1),
    () => page.chooseMode(storm.pick(['online', 'offline'] as const)),
    () => page.cancelDialog(),
    () => page.openWithdraw(),
    () => page.openWithdraw(),
    () => Promise.all([goOn(page), goOn(page)]),
    () => {
      page.blur();
      return page.focus();
    },
    // The agreement opens, and the page is kept: what it had started before goes on unseen.
    () => {
      page.openAgreement('rules');
      page.blur();
      return page.focus();
    },
  ];

  reopen();
  for (let step = 0; step < STEPS; step++) {
    if (hasLeft) reopen();
    if (storm.below(12) === 0) void storm.pick(mishaps)();
    else if (storm.below(2) === 0) void goOn(page);
    await storm.step();
    if (STORM_USERS.some((userId) => ledger.live(userId).length > 1)) throw new Error(`Paid twice with seed ${seed}`);
  }

  await storm.calm();
  page.cancelDialog();
  const isTold = () => hasLeft || (isRegistered(page.get()) && !takesSignup(page.get()));
  // A page of the earlier account, or a withdrawal that arrived late, shows at the next visit.
  if (hasLeft) reopen();
  else if (isTold()) void page.focus();
  await storm.calm();
  for (let presses = 0; presses < 8 && !isTold(); presses++) {
    void goOn(page);
    await storm.calm();
  }
  if (!isTold() || ledger.live(storm.userId()).length !== 1) throw new Error(`Stuck with seed ${seed}`);
  return ledger.payments.length;
}

it('never pays twice in a storm, and after it tells what the ledger holds', async () => {
  let payments = 0;
  for (let seed = 0; seed < RUNS; seed++) payments += await weather(seed);
  // The runs get as far as withdrawing and paying again.
  expect(payments).toBeGreaterThan(2 * RUNS);
});
