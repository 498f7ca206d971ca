/*
 * Drives a signup page through 250 seeded random runs against an in-memory ledger. `weather` mixes
 * a captain's presses with mishaps, lets the storm release one waiting thing at a time, and checks
 * after each step that no squad holds two live payments. It then calms the storm and gives `goOn`
 * a bounded number of presses to finish, after which page and ledger must agree. The storm's
 * choices come from the seed, so the seed in an error names the run to repeat.
 */
import { createStorm } from '../testing/storm';
import { mainActionOf } from './signup-texts';
import { type TestPage, createLedger, createPhone } from './test-ledger';

const RUNS = 250;
const STEPS = 500;

/** What a captain does next who wants all three squads entered; only what the page offers takes a press. */
function goOn(page: TestPage) {
  // The order matters: open dialogs are answered first, then an error is reloaded, then an
  // unfinished attempt is resumed. Only when none of these is there does the captain go on with a
  // roster or a new squad.
  const view = page.view();
  const { activeSquad } = view;
  if (view.confirmation) return page.confirmRegistration();
  if (view.withdrawal) return page.confirmWithdraw();
  if (view.discard) return page.confirmDiscard();
  if (view.errorText) return page.reload();
  if (view.pendingAttempts[0]) return page.resumeRegistration(view.pendingAttempts[0]);
  if (activeSquad && !view.rosterReady && !view.loading) {
    page.openMemberPicker(activeSquad);
    page.finishPickerSelection([7, 8]);
  }
  if (activeSquad && !view.entry.agreementChecked) page.toggleAgreement();
  // The view is read afresh because the roster and agreement steps above may have enabled the
  // button. The older `view` still supplies the next squad number.
  if (!mainActionOf(page.view())?.enabled) return;
  return activeSquad ? page.submitSquad(activeSquad) : page.createSquad(view.nextSquadNo);
}

async function weather(seed: number) {
  const ledger = createLedger();
  const storm = createStorm(seed, ledger.answer);
  const phone = createPhone(storm);
  let page = phone.openPage();
  let hasSwitched = false;

  function reopen() {
    hasSwitched = false;
    page.close();
    page = phone.openPage();
  }
  function followUp() {
    // A login prompt is met with a new page. Otherwise `splice(0)` empties the list of opened
    // screens while counting it, so each visit elsewhere leads to one return.
    if (page.prompts.length > 0) reopen();
    else if (page.opened.splice(0).length > 0) page.comeBack();
  }
  const onCard = (press: 'withdrawSquad' | 'discardSquad' | 'saveRoster' | 'openSquadDetail') => () => {
    // Read when the mishap runs, not when the list is built. With no squads `pick` yields
    // undefined, so the length is tested before the squad is used.
    const { shownSquads, loading, pendingFor } = page.view();
    const squad = storm.pick(shownSquads);
    if (shownSquads.length > 0 && !loading && !pendingFor(squad)) void page[press](squad);
  };
  // `withdrawSquad` stands here twice, so it comes up in 2 of 12 draws. Raising the unit fee
  // changes the ledger's quote version, which makes quotes taken earlier stale.
  const mishaps = [
    reopen,
    () => {
      storm.switchAccount();
      hasSwitched = true;
    },
    () => (ledger.terms.unitFee += 1),
    () => page.closeDialog(),
    () => page.comeBack(),
    () => page.openSignupAgreement('rules'),
    () => Promise.all([goOn(page), goOn(page)]),
    ...(['withdrawSquad', 'withdrawSquad', 'discardSquad', 'saveRoster', 'openSquadDetail'] as const).map(onCard),
  ];
  const live = () => ledger.payments.filter(({ status }) => status === 'paid');
  function ensurePaidOnce() {
    // Two live payments for squad 3 give a set of size 1 against a count of 2, which throws.
    // Refunded payments are left out, so paying again after a withdrawal is allowed.
    const squads = new Set(live().map(({ squad_id }) => squad_id));
    if (squads.size < live().length) throw new Error(`Paid twice with seed ${seed}`);
  }

  for (let step = 0; step < STEPS; step++) {
    followUp();
    // One step in 12 brings a mishap, and half of the others a press. Neither is awaited, because
    // their requests wait for `storm.step` below and awaiting them here would hang the run.
    if (storm.below(12) === 0) void storm.pick(mishaps)();
    else if (storm.below(2) === 0) void goOn(page);
    await storm.step();
    ensurePaidOnce();
  }

  // The shell drops the screens of an earlier account, at the latest now.
  if (hasSwitched) reopen();
  await storm.calm();
  page.closeDialog();
  const isDone = () => page.view().registeredSquadCount === 3 && page.view().pendingAttempts.length === 0;
  // A withdrawal that arrived late shows at the next visit.
  if (isDone()) page.comeBack();
  await storm.calm();
  // The bound turns a page that makes no progress into a failure with its seed instead of an
  // endless loop.
  for (let presses = 0; presses < 16 && !isDone(); presses++) {
    void goOn(page);
    await storm.calm();
    followUp();
    await storm.calm();
  }
  ensurePaidOnce();
  // Payments of the other account are filtered out, since the page shows the squads of the current
  // user alone.
  const shown = page.view().squads.map(({ payment }) => payment?.id);
  const held = live().filter(({ payer_user_id }) => payer_user_id === storm.userId());
  if (!isDone() || held.length !== 3 || held.some(({ id }) => !shown.includes(id))) {
    throw new Error(`Stuck with seed ${seed}`);
  }
  // Payments are never removed from the ledger, so the difference is the number refunded in this
  // run.
  return ledger.payments.length - live().length;
}

it('never pays twice for a squad in a storm, and after it tells what the ledger holds', async () => {
  let refunds = 0;
  for (let seed = 0; seed < RUNS; seed++) refunds += await weather(seed);
  // The runs get as far as withdrawing and paying again.
  expect(refunds).toBeGreaterThan(RUNS / 10);
}, 60_000);
