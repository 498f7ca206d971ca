import type { AccountReadTicket } from '@/core/account/guard';
import { createAccountWork } from '@/core/account/work';
import { LoginRequired, Refusal, errorText } from '@/core/errors';
import type { PlatformTeam } from '@/features/teams/records';
import type { TournamentProject } from '@/features/tournaments/records';

import type { SquadRegistrationAttempt } from '../attempts/squad-attempts';
import { type SquadRegistrationList, type SquadTeam, readSquadRegistrationList } from '../squad-records';
import { type SignupMeans, type SignupPage, UNSETTLED } from './signup-page';
import { DEFAULT_MAX_SQUADS, type SignupState, type SquadCategory, describeSignup, isEditable } from './signup-state';

/** One load, for one account. A `quiet` one runs behind the page: it shows no spinner and no failure. */
type Run = { quiet: boolean; userId: number; token: string; isCurrent: () => boolean };

export function createSignupLoad(page: SignupPage, means: SignupMeans) {
  const { store, set, tournamentId } = page;
  const { account, attempts } = means;
  const { beginAccountWork } = createAccountWork(account);
  /** Rises with every load and loss of focus: what began under an earlier one is dropped. */
  let loadCounter = 0;
  /** Of the account that the page was last loaded for. */
  let owner: AccountReadTicket = null;
  /** There may be news that the page doesn't show yet. */
  let isStale = true;
  let isReading = false;

  /** Tells whether it applied what it loaded. Never rejects. */
  async function loadSquadSignup(manner?: 'quiet'): Promise<boolean> {
    isStale = true;
    if (!page.isOnShow) return false;
    if (!account.isAccountSessionReadCurrent(owner)) page.reset();
    owner = account.beginAccountSessionRead();
    const number = ++loadCounter;
    // One that takes the place of a load on show, or of its failure, must end that, and say so if it fails.
    const { loading, errorText: failure } = store.get();
    const quiet = manner === 'quiet' && !loading && !failure;
    if (!quiet) set({ loading: true, errorText: '', noticeText: '', captainBalance: null });
    try {
      const { token, isSameAccount, ...work } = await beginAccountWork();
      const userId = Number(work.userId);
      const isCurrent = () => number === loadCounter && isSameAccount();
      set({ currentUserId: userId });
      const isApplied = await load({ quiet, userId, token, isCurrent });
      if (number === loadCounter) isStale = false;
      return isApplied;
    } catch (error) {
      if (quiet || number !== loadCounter) return false;
      if (error instanceof LoginRequired) page.promptLogin();
      set({ errorText: errorText(error, '参赛小队加载失败') });
      return false;
    } finally {
      if (number === loadCounter) set({ loading: false });
    }
  }

  async function load(run: Run): Promise<boolean> {
    const stored = await attempts.readPendingSquadRegistrations(run.userId);
    const asked = askProjects();
    // A project that is known already doesn't wait for its tournament.
    const categoryId = store.get().selectedCategoryId || chooseProject((await asked).projects, stored);
    if (!run.isCurrent()) return false;

    const pendingAttempts = stored.filter((attempt) => !categoryId || attempt.category_id === categoryId);
    if (!run.quiet) set({ selectedCategoryId: categoryId, pendingAttempts });
    if (!categoryId) {
      const { failure } = await asked;
      if (failure) throw failure;
      return false;
    }

    const first = await askList(run, categoryId);
    // The balance waits only where an attempt may turn out to have changed it.
    const isBalanceSure = pendingAttempts.length === 0;
    if (isBalanceSure && first.team?.is_captain) void loadCaptainBalance(run);
    const detail = first.team?.id ? await means.getTeam(first.team.id) : null;
    const { projects, failure } = await asked;
    const settled = await settleAttempts(run, categoryId, pendingAttempts, first);
    if (!run.isCurrent()) return false;

    const { category, team, list, max_squads } = settled.registrations;
    const entry = projects.find((project) => Number(project.category_id) === categoryId);
    apply({
      selectedCategory: registrationCategory(category, failure && run.quiet ? store.get().selectedCategory : entry),
      teamContext: team && overDetail(team, detail?.team),
      teamMembers: team && detail ? detail.members : [],
      squads: list,
      maxSquads: max_squads > 0 ? max_squads : DEFAULT_MAX_SQUADS,
      pendingAttempts: settled.pending,
    });
    if (!isBalanceSure && team?.is_captain) void loadCaptainBalance(run);
    return true;
  }

  /** The failure counts only where no project can be chosen without the tournament. */
  async function askProjects(): Promise<{ projects: TournamentProject[]; failure?: unknown }> {
    try {
      const categories = tournamentId ? (await means.getBootstrap(tournamentId)).categories : [];
      return { projects: categories.filter((project) => project.signup_model === 'platform_squad') };
    } catch (failure) {
      return { projects: [], failure };
    }
  }

  const chooseProject = (projects: TournamentProject[], stored: SquadRegistrationAttempt[]) =>
    Number(projects[0]?.category_id) ||
    (stored.find((attempt) => !tournamentId || String(attempt.comp_id) === tournamentId)?.category_id ?? 0);

  async function askList({ userId }: Run, category_id: number) {
    const reply = await means.protocol.requestPlatformSquadRegistration('registration-list', { category_id }, userId);
    const registrations = readSquadRegistrationList(reply, category_id);
    if (!registrations) throw new Refusal('报名列表数据不完整，请重新加载');
    return registrations;
  }

  /** Gives the attempts that are left, and a list that knows of all the others. */
  async function settleAttempts(
    run: Run,
    categoryId: number,
    stored: SquadRegistrationAttempt[],
    first: SquadRegistrationList,
  ) {
    for (const attempt of stored) {
      // Settling forgets the attempt, and a load that was dropped would tell nobody the outcome.
      if (!run.isCurrent()) break;
      try {
        const outcome = await attempts.resolveSquadRegistration(run.userId, attempt);
        if (outcome && run.isCurrent()) page.showResolvedPayment(outcome);
      } catch (error) {
        if (!run.quiet && run.isCurrent()) page.showSquadOperationFeedback(error, UNSETTLED);
      }
    }

    // Also a payment that was still under way may have settled one. With the older list its squad would be on offer again.
    let registrations = first;
    let before = stored;
    for (;;) {
      const pending = await attempts.readPendingSquadRegistrations(run.userId, categoryId);
      const hasOneGone = before.some(({ request_id }) => pending.every((left) => left.request_id !== request_id));
      if (!hasOneGone || !run.isCurrent()) return { registrations, pending };
      registrations = await askList(run, categoryId);
      before = pending;
    }
  }

  /** All at once. What is open for a squad that no longer allows it closes. */
  function apply(loaded: Partial<SignupState>) {
    const { entry, withdrawal, discard, pickerSquadId } = store.get();
    const next = describeSignup({ ...store.get(), ...loaded });
    // The dialog names one payment: for a later one it would ask in vain, and promise the wrong refund.
    const leaving = withdrawal ? next.squadById(withdrawal.squadId) : undefined;
    const canStillWithdraw = next.canWithdraw(leaving) && leaving?.payment?.id === withdrawal?.payment?.id;
    // Picked before the squad was entered elsewhere, and not to come back should that be rejected.
    const rosters = Object.entries(entry.rosters).filter(([id]) => isEditable(next.squadById(Number(id))));
    set({
      ...loaded,
      loading: false,
      entry: { ...entry, rosters: Object.fromEntries(rosters) },
      withdrawal: canStillWithdraw ? withdrawal : null,
      discard: discard && next.canDiscard(next.squadById(discard.squadId)) ? discard : null,
      pickerSquadId: isEditable(next.squadById(pickerSquadId)) ? pickerSquadId : 0,
    });
  }

  async function loadCaptainBalance({ userId, token, isCurrent }: Run) {
    if (!isCurrent()) return;
    const wallet = await means.getWallet(token).catch(() => undefined);
    if (isCurrent()) set({ captainBalance: Number(wallet?.id) === userId ? readBalance(wallet?.money) : null });
  }

  /** A load under way counts as none: it may have read what has been changed since. */
  function catchUp() {
    if (isStale || !account.isAccountSessionReadCurrent(owner)) void loadSquadSignup('quiet');
  }

  return {
    loadSquadSignup,
    catchUp,

    /** The page shows all that is known to have changed. */
    isFresh: () => !isStale,

    /** Only a text opens, which changes nothing here. */
    leaveToRead() {
      isReading = true;
    },

    focus() {
      page.isOnShow = true;
      catchUp();
    },

    blur() {
      page.isOnShow = false;
      loadCounter += 1;
      if (!isReading) {
        isStale = true;
        // It would speak of a status that may have changed by the next visit.
        set({ noticeText: '' });
      }
      isReading = false;
    },
  };
}
export type SignupLoad = ReturnType<typeof createSignupLoad>;

/** The list has the last word; only the times and the game come from the tournament. */
function registrationCategory(
  category: SquadRegistrationList['category'],
  entry?: TournamentProject | SquadCategory | null,
): SquadCategory {
  return {
    ...entry,
    category_name: category.name,
    team_size: category.team_size,
    signup_model: 'platform_squad',
    signup_status: category.signup_status,
    signup_lock_status: category.signup_lock_status,
    signup_pricing_mode: category.signup_pricing_mode || entry?.signup_pricing_mode || 'legacy',
    signup_fee_diamonds: category.fee_diamonds,
    cancellation_status: category.cancellation_status,
  };
}

const overDetail = (team: SquadTeam, detail?: PlatformTeam | null): SquadTeam => ({
  ...team,
  name: team.name || (detail?.name ?? ''),
  team_logo: team.team_logo || (detail?.team_logo ?? ''),
  logo: team.logo || (detail?.logo ?? ''),
  cover: team.cover || (detail?.cover ?? ''),
  member_count: team.member_count ?? detail?.member_count ?? null,
});

/** A number, or plain digits with at most a point: better no balance than a guessed one. */
function readBalance(money: unknown): number | null {
  const amount = typeof money === 'string' && /^\d+(\.\d+)?$/.test(money) ? Number(money) : money;
  return typeof amount === 'number' && Number.isFinite(amount) && amount >= 0 ? amount : null;
}
