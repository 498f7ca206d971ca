import {
  type Fields,
  asNumber,
  asNumberOrNull,
  asRecord,
  asText,
  firstText,
  isWhole,
  listOf,
  orNull,
  recordOf,
} from '@/core/api/readers';

import { isSet } from './checks';
import type { FeeCarrier } from './fees';

/** Null for what is no amount: read as 0 it would pass for free. */
const asDiamonds = (value: unknown) => (isWhole(value, 0) ? value : null);

const readPaymentFields = recordOf({
  id: asNumber,
  squad_id: asNumber,
  payer_user_id: asNumber,
  amount_diamonds: asDiamonds,
  /** "paid" or "refunded"; in any other status a payment is not trusted. */
  status: asText,
  refund_pending: isSet,
  /** Unix seconds. */
  paid_at: asNumber,
  /** 22 digits, which no number holds. */
  order_no: (value) => (typeof value === 'string' ? value : ''),
  /** Which registration of its squad this is, from 1. */
  round_no: asNumber,
});
export type SquadRegistrationPayment = FeeCarrier & ReturnType<typeof readPaymentFields>;

/** The breakdown stays as it came: whether there is one at all decides what is checked and shown. */
export const readSquadPayment = (value: unknown): SquadRegistrationPayment => ({
  ...asRecord(value),
  ...readPaymentFields(value),
});

/** Only `validateSquadQuote` makes one. */
export type SquadRegistrationQuote = FeeCarrier & {
  squad_id: number;
  payer_user_id: number;
  category_id: number;
  fee_diamonds: number;
  balance_diamonds: number;
  /** Goes back with the submit, so that the service refuses terms that have changed since. */
  quote_version: string;
};

export const readMember = recordOf({ user_id: asNumber, nickname: asText, avatar: asText });
export type SquadMember = ReturnType<typeof readMember>;

export const readSquad = recordOf({
  id: asNumber,
  /** Within its team, from 1. */
  squad_no: asNumber,
  squad_name: asText,
  team_size: asNumber,
  /** "draft", "submitted", "approved", "rejected", "withdrawn", "locked" or "cancelled". */
  status: asText,
  qualification_status: asText,
  qualification_reason: asText,
  review_reason: asText,
  can_withdraw: (value) => value === true,
  contact_user_id: asNumber,
  /** Null where the reply has no list of them. */
  members: (value) => (Array.isArray(value) ? listOf(readMember)(value) : null),
  /** The latest. */
  payment: orNull(readSquadPayment),
});
export type SquadRegistration = ReturnType<typeof readSquad>;

const readTeam = recordOf({
  id: asNumber,
  name: asText,
  is_captain: isSet,
  team_logo: asText,
  logo: asText,
  cover: asText,
  member_count: asNumberOrNull,
});
export type SquadTeam = ReturnType<typeof readTeam>;

export const squadTeamPicture = (team: SquadTeam | null) => firstText(team?.team_logo, team?.logo, team?.cover);

const readRegistrations = recordOf({
  category: recordOf({
    id: asNumber,
    name: asText,
    team_size: asNumber,
    signup_status: asText,
    /** 1 once the rosters are locked. */
    signup_lock_status: asNumber,
    signup_pricing_mode: asText,
    /** For a squad or for a member, by the pricing mode. */
    fee_diamonds: asDiamonds,
    cancellation_status: asText,
  }),
  team: orNull(readTeam),
  list: listOf(readSquad),
  max_squads: asNumber,
});
/** The squads of the user's team in one project. */
export type SquadRegistrationList = ReturnType<typeof readRegistrations>;

/** Null for a reply about another project or without its list: it must not pass for "no squads yet". */
export function readSquadRegistrationList(reply: unknown, categoryId: unknown): SquadRegistrationList | null {
  const { category, list }: Fields = asRecord(reply) ?? {};
  const isSound = asNumberOrNull(asRecord(category)?.id) === Number(categoryId) && Array.isArray(list);
  return isSound ? readRegistrations(reply) : null;
}
