import type { PersonalRegistrationAttempt } from '../attempts/personal-attempts';
import {
  type ConfirmedPersonalRegistration,
  type ParticipationMode,
  type PersonalRegistrationQuote,
  SIGNUP_STATUS,
} from '../personal-records';
import { personalRegistrationFeeDisplay } from '../personal-texts';
import type { SignupData } from './signup-data';

export type ConfirmTarget = PersonalRegistrationQuote | PersonalRegistrationAttempt;

export type SignupState = {
  data: SignupData | null;
  /** For `mode`. */
  quote: PersonalRegistrationQuote | null;
  mode: ParticipationMode;
  /** The project's stored request, as last read. */
  attempt: PersonalRegistrationAttempt | null;
  hasAgreed: boolean;
  isLoading: boolean;
  /** From a focus until the account is known and the load that this starts has ended. */
  isVerifying: boolean;
  busy: '' | 'quote' | 'submit' | 'withdraw';
  /** In place of the page. */
  loadError: string;
  /** Under the page; it outlives a load. */
  notice: string;
  confirmTarget: ConfirmTarget | null;
  withdrawTarget: ConfirmedPersonalRegistration | null;
};

export const INITIAL_STATE: SignupState = {
  data: null,
  quote: null,
  mode: 'online',
  attempt: null,
  hasAgreed: false,
  isLoading: true,
  isVerifying: true,
  busy: '',
  loadError: '',
  notice: '',
  confirmTarget: null,
  withdrawTarget: null,
};

export const isAttempt = (target: ConfirmTarget): target is PersonalRegistrationAttempt => 'request_id' in target;

export const isLocked = ({ isVerifying, busy, confirmTarget, withdrawTarget }: SignupState): boolean =>
  Boolean(isVerifying || busy || confirmTarget || withdrawTarget);

export const isRegistered = ({ quote }: SignupState) => personalRegistrationFeeDisplay(quote).registered;

/** A stored request wants settling even where its payment has gone through. */
export const takesSignup = (state: SignupState) => !isRegistered(state) || state.attempt !== null;

/** A stored request is paid in its own mode, also where another tab stored it after this page was loaded. */
export const shownMode = ({ attempt, mode }: SignupState) => attempt?.participation_mode ?? mode;

export const showsAttempt = ({ attempt, busy, confirmTarget }: SignupState) => !!attempt && !busy && !confirmTarget;

/** The balance plays no part: it is the dialog that says what is missing. */
export function canPrepare(state: SignupState): boolean {
  if (isLocked(state) || state.isLoading) return false;
  return Boolean(state.attempt || (!isRegistered(state) && state.data && state.hasAgreed && state.quote?.can_submit));
}

/** The latest registration, while it is under review and the project's list is open. */
export function withdrawable(quote: PersonalRegistrationQuote | null): ConfirmedPersonalRegistration | null {
  const latest = quote?.latest_registration;
  const isOpen = Number(quote?.category.signup_lock_status) !== 1;
  return isOpen && latest?.payment && latest.status === SIGNUP_STATUS.submitted
    ? { ...latest, payment: latest.payment }
    : null;
}
