import type { PersonalRegistrationAttempt } from '../attempts/personal-attempts';
import { personalRegistrationFeeDisplay } from '../kit/personal-texts';
import {
  type ConfirmedPersonalRegistration,
  type ParticipationMode,
  type PersonalRegistrationQuote,
  SIGNUP_STATUS,
} from '../personal-records';
import type { SignupData } from './signup-data';

export type ConfirmTarget = PersonalRegistrationQuote | PersonalRegistrationAttempt;

/** What the player has entered. No load takes it away, only another account or a request that came to its end. */
export type SignupEntry = { mode: ParticipationMode; hasAgreed: boolean };

export const NOTHING_ENTERED: SignupEntry = { mode: 'online', hasAgreed: false };

export type SignupState = {
  entry: SignupEntry;
  data: SignupData | null;
  /** For the mode on show. */
  quote: PersonalRegistrationQuote | null;
  /** The project's stored request, as last read. */
  attempt: PersonalRegistrationAttempt | null;
  isLoading: boolean;
  busy: '' | 'quote' | 'submit' | 'withdraw';
  /** In place of the page. */
  loadError: string;
  /** Under the page; it outlives a load. */
  notice: string;
  confirmTarget: ConfirmTarget | null;
  withdrawTarget: ConfirmedPersonalRegistration | null;
};

export const INITIAL_STATE: SignupState = {
  entry: NOTHING_ENTERED,
  data: null,
  quote: null,
  attempt: null,
  isLoading: true,
  busy: '',
  loadError: '',
  notice: '',
  confirmTarget: null,
  withdrawTarget: null,
};

export const isAttempt = (target: ConfirmTarget): target is PersonalRegistrationAttempt => 'request_id' in target;

export const isLocked = ({ isLoading, busy, confirmTarget, withdrawTarget }: SignupState): boolean =>
  Boolean(isLoading || busy || confirmTarget || withdrawTarget);

export const isRegistered = ({ quote }: SignupState) => personalRegistrationFeeDisplay(quote).registered;

/** A stored request wants settling even where its payment has gone through. */
export const takesSignup = (state: SignupState) => !isRegistered(state) || state.attempt !== null;

/** A stored request is paid in its own mode, even one that the project no longer offers. */
export const modeOf = ({ attempt, data, entry }: SignupState): ParticipationMode =>
  attempt || !data || data.modes === 'both' ? entry.mode : data.modes;

/** Of a registration that stands, its own: the choice is for the next one. */
export function shownModeOf(state: SignupState): ParticipationMode {
  const standing = !state.attempt && isRegistered(state) ? state.quote?.latest_registration : null;
  return standing?.participation_mode ?? modeOf(state);
}

export const showsAttempt = ({ attempt, busy, confirmTarget }: SignupState) => !!attempt && !busy && !confirmTarget;

/** The balance plays no part: it is the dialog that says what is missing. */
export function canPrepare(state: SignupState): boolean {
  const { attempt, data, entry, quote } = state;
  if (isLocked(state)) return false;
  return Boolean(attempt || (!isRegistered(state) && data && entry.hasAgreed && quote?.can_submit));
}

/** The latest registration, while it is under review and the project's list is open. */
export function withdrawable(quote: PersonalRegistrationQuote | null): ConfirmedPersonalRegistration | null {
  const latest = quote?.latest_registration;
  const isOpen = Number(quote?.category.signup_lock_status) !== 1;
  return isOpen && latest?.payment && latest.status === SIGNUP_STATUS.submitted
    ? { ...latest, payment: latest.payment }
    : null;
}
