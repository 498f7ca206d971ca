import {
  type Reader,
  asFlag,
  asNumber,
  asNumberOrNull,
  asText,
  asTexts,
  firstText,
  isWhole,
  listOf,
  orNull,
  recordOf,
} from '@/core/api/readers';

const asList = (value: unknown): unknown[] => (Array.isArray(value) ? value : []);

const regionFields = {
  province_code: asText,
  province_name: asText,
  city_code: asText,
  city_name: asText,
  district_code: asText,
  district_name: asText,
};

/** What a venue, its owner's view of it and an application for one have in common. */
const profileFields = {
  venue_name: asText,
  /** Of a venue: "active" while it is open. */
  status: asText,
  address: asText,
  intro: asText,
  tags: asTexts,
  /** The square picture of lists. */
  avatar: asText,
  cover_image: asText,
  contact_phone: asText,
};

const venueFields = { ...profileFields, id: asNumber, business_hours: asText, album: asTexts };

/** Null where there is no count to show; the service sends null or "" for nobody. */
function readCheckinCount(value: unknown): number | null {
  const count = value === null || value === '' ? 0 : asNumberOrNull(value);
  return count !== null && Number.isInteger(count) && count >= 0 ? count : null;
}

export const readNetbarVenue = recordOf({
  ...venueFields,
  /** The public number, by which a page finds its venue; calls name it by `id`. */
  venue_no: asText,
  /** Empty for a venue that nobody has rated. */
  rating: (value) => (value ? asText(value) : ''),
  distance: asText,
  phone: asText,
  today_checkin_count: readCheckinCount,
});
export type NetbarVenue = ReturnType<typeof readNetbarVenue>;

export const readNetbarVenuePage = recordOf({
  items: listOf(readNetbarVenue),
  page: asNumber,
  total: asNumber,
  /** All that have a venue, whatever was asked for. */
  regions: listOf(recordOf(regionFields)),
});
export type NetbarVenuePage = ReturnType<typeof readNetbarVenuePage>;

export const readNetbarAds = recordOf({ items: listOf(recordOf({ id: asText, image: asText })) });

/** Null where the service says nothing, which is not the same as an emptied field. */
const ifSent =
  <T>(read: Reader<T>): Reader<T | null> =>
  (value) =>
    value === undefined || value === null ? null : read(value);

export const readNetbarOwnerVenue = recordOf({
  ...venueFields,
  profile_status: asText,
  profile_reject_reason: asText,
  /** The profile that is under review, or was rejected. */
  pending_intro: ifSent(asText),
  pending_cover_image: ifSent(asText),
  pending_avatar: ifSent(asText),
  pending_contact_phone: ifSent(asText),
  pending_business_hours: ifSent(asText),
  pending_tags: ifSent(asTexts),
  pending_album: ifSent(asTexts),
});

/** Goes back to the service as it came, a number or a text. */
const readMaterialId = (value: unknown) => ((typeof value === 'number' || typeof value === 'string') && value) || null;
export type NetbarOwnerVenue = ReturnType<typeof readNetbarOwnerVenue>;

export const readNetbarEnrollmentStatus = recordOf({
  application: orNull(
    recordOf({
      ...profileFields,
      ...regionFields,
      reject_reason: asText,
      entity_name: asText,
      credit_code: asText,
      address_detail: asText,
      license_asset_id: readMaterialId,
      authorization_asset_id: readMaterialId,
    }),
  ),
  owner: orNull(readNetbarOwnerVenue),
  applicant: orNull(recordOf({ talvo_id: asText, masked_name: asText, verified: asFlag })),
});
export type NetbarEnrollmentStatus = ReturnType<typeof readNetbarEnrollmentStatus>;

const readPrize = recordOf({
  id: asText,
  name: asText,
  image: firstText,
  content: asText,
  /** False once it is sold out. */
  available: asFlag,
  /** Chances count in basis points: 100 are one percent. */
  effective_probability_bp: asNumber,
});
export type NetbarPrize = ReturnType<typeof readPrize>;

export const readNetbarPool = recordOf({
  venue_status: asText,
  paused: asFlag,
  pause_reason: asText,
  /** Null where the service names none, which is not the same as free. */
  draw_cost: asNumberOrNull,
  prize_validity_days: asNumber,
  thanks_bp: asNumber,
  /** Goes back to the service with a draw, so it is not made up from anything but a text. */
  expected_version: (value) => (typeof value === 'string' ? value : ''),
  prizes: listOf(readPrize),
});
export type NetbarLotteryPool = ReturnType<typeof readNetbarPool>;

export const CHECKIN_DAYS = 7;

/** The points of each day of a round; null unless all seven are sound. */
function readRewards(value: unknown): number[] | null {
  const days = asList(value);
  const rewards = days.filter((day) => isWhole(day, 1));
  return days.length === CHECKIN_DAYS && rewards.length === CHECKIN_DAYS ? rewards : null;
}

export const readNetbarPoints = recordOf({
  balance: asNumber,
  /** Where the player checked in today, at whichever venue; 0 for nowhere. */
  today_venue_id: asNumber,
  reward_tier: asNumber,
  rules: recordOf({ checkin_rewards: readRewards, points_validity_days: asNumber }),
  batches: listOf(recordOf({ id: asText, remaining: asNumber, expires_at: asNumber })),
});
export type NetbarPoints = ReturnType<typeof readNetbarPoints>;

export const readNetbarCheckin = recordOf({ points: asNumber, duplicate: asFlag });
export type NetbarCheckin = ReturnType<typeof readNetbarCheckin>;

export const readNetbarDrawResult = recordOf({
  outcome: asText,
  prize: orNull(recordOf({ id: asText, name: asText })),
  cost: asNumber,
  status: asText,
  expires_at: asNumber,
  /** The service had performed this request before, and repeats its result. */
  duplicate: asFlag,
  draw_no: asText,
});
export type NetbarDrawResult = ReturnType<typeof readNetbarDrawResult>;

const readDrawRecord = recordOf({
  draw_id: asText,
  draw_no: asText,
  status: asText,
  prize: orNull(recordOf({ name: asText, content: asText, conditions: asText })),
  venue_no: asText,
  cost: asNumber,
  expires_at: asNumber,
  manual_code: asText,
  redemption_code: asText,
});
export type NetbarDrawRecord = ReturnType<typeof readDrawRecord>;

export const readNetbarDrawRecords = recordOf({ items: listOf(readDrawRecord), page: asNumber, total: asNumber });
export type NetbarDrawRecordPage = ReturnType<typeof readNetbarDrawRecords>;

export type NetbarRecordsMode = 'all' | 'winnings';

/** Kept in the store from before it is sent until its outcome is known. */
export type PendingNetbarDraw = { venue_id: number; request_id: string; expected_version: string };
