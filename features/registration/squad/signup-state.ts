// What the squad signup page keeps, and all that follows from it.
import type { PlatformTeamMember } from '@/features/teams/records';
import type { SignupWindow, TournamentGame } from '@/features/tournaments/records';
import { isTournamentSignupClosed } from '@/features/tournaments/signup';

import type { SquadRegistrationAttempt } from '../attempts/squad-attempts';
import { PER_PERSON_PRICING, isRegistrationRosterReady } from '../fees';
import type {
  SquadMember,
  SquadRegistration,
  SquadRegistrationPayment,
  SquadRegistrationQuote,
  SquadTeam,
} from '../squad-records';
import { canWithdrawSquadRegistration, isQualificationCancelled, squadSignupCopy } from '../squad-rules';

export const DEFAULT_MAX_SQUADS = 3;
const SQUAD_NUMBERS = [1, 2, 3];
const EDITABLE_SQUAD_STATUSES = ['draft', 'rejected', 'withdrawn'];
/** These hold their members and their number. */
const ENTERED_SQUAD_STATUSES = ['submitted', 'approved', 'locked'];

export const SQUAD_STATUS_TAGS = new Map([
  ['draft', '名单草稿'],
  ['submitted', '待审核'],
  ['approved', '已通过'],
  ['rejected', '需修改'],
  ['withdrawn', '已撤回'],
  ['locked', '已锁定'],
  ['cancelled', '赛事已取消'],
]);

export type SquadCategory = SignupWindow & {
  category_name: string;
  team_size: number;
  signup_lock_status: number;
  signup_pricing_mode: string;
  signup_fee_diamonds: number | null;
  game?: TournamentGame | null;
};

export type SquadRoster = { member_user_ids: number[]; contact_user_id: number };

export type SquadConfirmation = {
  quote: SquadRegistrationQuote;
  squadName: string;
  /** The stored request that is being sent again. */
  existing?: SquadRegistrationAttempt;
  /** The squad had been rejected. */
  retry?: boolean;
  previousRefunded?: boolean;
};
export type SquadDiscard = { squadId: number; squadName: string };
export type SquadWithdrawal = SquadDiscard & { payment: SquadRegistrationPayment | null; alreadyRefunded: boolean };

/** What the captain has entered. No load takes it away while the squad may be edited, only another account. */
type SignupEntry = {
  /** The rules and the user agreement have been read and accepted. */
  agreementChecked: boolean;
  /** By squad: what has been picked and not saved yet. */
  rosters: Partial<Record<number, SquadRoster>>;
};

export type SignupState = {
  entry: SignupEntry;
  currentUserId: number;
  /** 0 while none is chosen. */
  selectedCategoryId: number;
  selectedCategory: SquadCategory | null;
  teamContext: SquadTeam | null;
  teamMembers: PlatformTeamMember[];
  squads: SquadRegistration[];
  maxSquads: number;
  pendingAttempts: SquadRegistrationAttempt[];
  captainBalance: number | null;
  confirmation: SquadConfirmation | null;
  withdrawal: SquadWithdrawal | null;
  discard: SquadDiscard | null;
  pickerSquadId: number;
  noticeText: string;
  errorText: string;
  loading: boolean;
  /** Names the running action, such as "pay-12". */
  busyKey: string;
};

export const FIRST_STATE: SignupState = {
  entry: { agreementChecked: false, rosters: {} },
  currentUserId: 0,
  selectedCategoryId: 0,
  selectedCategory: null,
  teamContext: null,
  teamMembers: [],
  squads: [],
  maxSquads: DEFAULT_MAX_SQUADS,
  pendingAttempts: [],
  captainBalance: null,
  confirmation: null,
  withdrawal: null,
  discard: null,
  pickerSquadId: 0,
  noticeText: '',
  errorText: '',
  loading: true,
  busyKey: '',
};

export const squadNameOf = (squad: SquadRegistration) => squad.squad_name || `第${squad.squad_no}队`;

export const isEntered = (squad: SquadRegistration) => ENTERED_SQUAD_STATUSES.includes(squad.status);
const hasEditableStatus = (squad: SquadRegistration) => EDITABLE_SQUAD_STATUSES.includes(squad.status);

export const isEditable = (squad?: SquadRegistration) =>
  !!squad && hasEditableStatus(squad) && !isQualificationCancelled(squad);

/** The contact is never chosen by hand: the present one stays, else it is the user, else the first picked. */
export const rosterOf = (ids: number[], contact: number, userId: number): SquadRoster => ({
  member_user_ids: ids,
  contact_user_id: [contact, userId].find((id) => ids.includes(id)) ?? ids[0] ?? 0,
});

/** In the order of `members`, not in that of the picking. */
export const membersOn = (roster: SquadRoster, members: SquadMember[]): SquadMember[] =>
  members
    .filter(({ user_id }) => roster.member_user_ids.includes(user_id))
    .map(({ user_id, nickname, avatar }) => ({ user_id, nickname, avatar }));

export const hasContact = ({ member_user_ids, contact_user_id }: SquadRoster) =>
  contact_user_id !== 0 && member_user_ids.includes(contact_user_id);

/** Whether the service's record of the squad has just this roster. */
export const holdsRoster = (squad: SquadRegistration | undefined, { member_user_ids, contact_user_id }: SquadRoster) =>
  squad?.contact_user_id === contact_user_id &&
  squad.members?.length === member_user_ids.length &&
  squad.members.every(({ user_id }) => member_user_ids.includes(user_id));

/** The state with the rules that hang on it; they read the clock, so ask anew for each draw and each press. */
export function describeSignup(state: SignupState) {
  const {
    selectedCategory: category,
    teamContext,
    teamMembers,
    squads,
    pendingAttempts,
    confirmation,
    busyKey,
  } = state;

  const captain = !!teamContext?.is_captain;
  const signupLocked = category?.signup_lock_status === 1;
  const feeKnown = typeof category?.signup_fee_diamonds === 'number';
  const signupOpen = feeKnown && !signupLocked && !isTournamentSignupClosed(category);
  const pricingMode = category?.signup_pricing_mode;

  /** Nothing new may be started. */
  const busy = busyKey !== '' || !!(confirmation || state.withdrawal || state.discard);

  const sorted = [...squads].sort((a, b) => a.squad_no - b.squad_no);
  const entered = squads.filter(isEntered);
  // One squad is worked on at a time.
  const activeSquad = sorted.find(hasEditableStatus);
  const freeNumber = SQUAD_NUMBERS.slice(0, state.maxSquads).find((no) => entered.every((one) => one.squad_no !== no));

  // 0 stands for none, as in a closed picker, and is also what a missing id is read as.
  const squadById = (id: number) => (id ? squads.find((squad) => squad.id === id) : undefined);
  const memberById = (id?: number) => teamMembers.find((member) => member.user_id === id);
  const pendingFor = (squad: SquadRegistration) => pendingAttempts.find((attempt) => attempt.squad_id === squad.id);

  function rosterFor(squad: SquadRegistration): SquadRoster {
    const held = {
      member_user_ids: (squad.members ?? []).map((member) => member.user_id),
      contact_user_id: squad.contact_user_id,
    };
    if (!isEditable(squad) || pendingFor(squad)) return held;
    const roster = state.entry.rosters[squad.id] ?? held;
    if (teamMembers.length === 0) return roster;
    // Who has left the team has no chip in the picker, and could never be taken off the roster.
    const stayed = roster.member_user_ids.filter((id) => memberById(id));
    const hasContactLeft = hasContact(roster) && !stayed.includes(roster.contact_user_id);
    return hasContactLeft ? rosterOf(stayed, 0, state.currentUserId) : { ...roster, member_user_ids: stayed };
  }

  const isComplete = (squad: SquadRegistration) =>
    isRegistrationRosterReady(rosterFor(squad).member_user_ids.length, squad.team_size, pricingMode);

  return {
    ...state,
    captain,
    signupLocked,
    signupOpen,
    feeKnown,
    projectCancelled: !!category?.cancellation_status && category.cancellation_status !== 'none',
    perPersonPricing: pricingMode === PER_PERSON_PRICING,
    signupCopy: squadSignupCopy(category?.signup_fee_diamonds),
    busy,
    activeSquad,
    shownSquads: sorted.filter((squad) => isEntered(squad) || squad === activeSquad),
    teamMemberCount: teamContext?.member_count ?? teamMembers.length,
    registeredSquadCount: entered.length,
    nextSquadNo: activeSquad ? 0 : (freeNumber ?? 0),
    orphanAttempts: pendingAttempts.filter((attempt) => !squadById(attempt.squad_id)),
    rosterReady: !!activeSquad && isComplete(activeSquad) && hasContact(rosterFor(activeSquad)),
    balanceShort:
      !!confirmation && !confirmation.existing && confirmation.quote.balance_diamonds < confirmation.quote.fee_diamonds,
    payerMember: memberById(state.currentUserId) ?? memberById(activeSquad && rosterFor(activeSquad).contact_user_id),
    squadById,
    pendingFor,
    rosterFor,
    isComplete,
    canEditSquad: (squad: SquadRegistration) =>
      signupOpen && captain && !busy && isEditable(squad) && !pendingFor(squad),
    canWithdraw: (squad?: SquadRegistration) => !!squad && canWithdrawSquadRegistration(squad, captain, signupLocked),
    canDiscard: (squad?: SquadRegistration) => captain && (squad?.status === 'draft' || squad?.status === 'rejected'),
  };
}
export type SignupView = ReturnType<typeof describeSignup>;
