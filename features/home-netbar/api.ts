import { getApiBaseUrl } from '@/core/api/environment';
import { type Fields, asNumber, asRecord, asRecords, orNull } from '@/core/api/readers';
import { type AdministrativeAddress, getAdministrativeRegions } from '@/core/api/regions';
import { LoginRequired, Refusal } from '@/core/errors';

import {
  type NetbarApplicationForm,
  type NetbarEnrollmentApplication,
  type NetbarPrizeDraft,
  type NetbarRestockPending,
  type PendingNetbarDraw,
  readNetbarAds,
  readNetbarCheckin,
  readNetbarDrawRecords,
  readNetbarDrawResult,
  readNetbarEnrollmentStatus,
  readNetbarOwnerVenue,
  readNetbarPoints,
  readNetbarPool,
  readNetbarVenue,
  readNetbarVenuePage,
} from './records';
import {
  NETBAR_AD_API_ROOT,
  NETBAR_CREDENTIAL_API_ROOT,
  NETBAR_ENROLLMENT_API_ROOT,
  NETBAR_REGION_API_ROOT,
  NETBAR_TOURNAMENT_API_ROOT,
  requestNetbar,
} from './request';
import { normalizeNetbarTags } from './venue-profile';

/** Once the service takes a redemption code in a body, and the ten-digit one as well. */
export const NETBAR_CREDENTIAL_V2_ENABLED: boolean = false;

const get = (path: string, query?: Fields, root?: string) => requestNetbar(path, 'GET', query, root);
const post = (path: string, body: Fields, root?: string) => requestNetbar(path, 'POST', body, root);

// Who is signed in

export const getNetbarEnrollmentStatus = () =>
  get('status', undefined, NETBAR_REGION_API_ROOT).then(readNetbarEnrollmentStatus);

/** The account number, under which the netbar screens keep what they store. A status without one is a lapsed login. */
export async function getNetbarAccountKey(): Promise<string> {
  const { applicant } = await getNetbarEnrollmentStatus();
  if (!applicant?.talvo_id) throw new LoginRequired('登录状态异常，请重新登录');
  return applicant.talvo_id;
}

// Venues

export function getNetbarVenues(page = 1, region: AdministrativeAddress = {}) {
  const { province_code = '', city_code = '', district_code = '' } = region;
  const query = { page, province_code, city_code, district_code };
  return get('venues', query, NETBAR_REGION_API_ROOT).then(readNetbarVenuePage);
}

/** Null for a reply without a venue. */
export const getNetbarVenue = (venueNo: string | number = '') =>
  get('venue', { venue_no: String(venueNo) }, NETBAR_REGION_API_ROOT).then(orNull(readNetbarVenue));

export const getNetbarAds = () => get('ads', undefined, NETBAR_AD_API_ROOT).then(readNetbarAds);

export async function getNetbarTournaments(venue_id: number, page = 1) {
  const reply = await get('tournaments', { venue_id, page }, NETBAR_TOURNAMENT_API_ROOT);
  return { items: asRecords(asRecord(reply)?.items) };
}

/** A companion order that began on a venue's page; type 1 is met in person. */
export async function submitNetbarOrder({ netbar_id, type, ...order }: Fields) {
  const venueId = asNumber(netbar_id);
  if (!Number.isSafeInteger(venueId) || venueId < 1) throw new Refusal('网吧来源无效，请返回网吧列表重新选择');
  return post(asNumber(type) === 1 ? 'order/offline' : 'order/online', { ...order, type, netbar_id: venueId });
}

// Check-in and lottery

export const getNetbarPool = (venue_id: number) => get('lottery/pool', { venue_id }).then(orNull(readNetbarPool));

export const getNetbarPoints = (venue_id: number) => get('points', { venue_id }).then(orNull(readNetbarPoints));

export const checkinNetbar = (venue_id: number) => post('checkin', { venue_id }).then(readNetbarCheckin);

export const drawNetbar = (request: PendingNetbarDraw) =>
  post('lottery/draw', request, NETBAR_CREDENTIAL_API_ROOT).then(readNetbarDrawResult);

/** Without a venue, those of all venues. Null for a reply without a page. */
export const getNetbarDrawRecords = (venue_id: number | null, page = 1, mode = 'all') =>
  get('lottery/records', { venue_id, page, mode }, NETBAR_CREDENTIAL_API_ROOT).then(orNull(readNetbarDrawRecords));

// Enrolling a venue

export async function submitNetbarEnrollment(form: NetbarApplicationForm) {
  const application: NetbarEnrollmentApplication = {
    entity_name: form.subjectName.trim(),
    credit_code: form.creditCode.trim().toUpperCase(),
    venue_name: form.name.trim(),
    address_detail: form.address_detail.trim(),
    contact_phone: form.phone.trim(),
    province_code: form.province_code,
    province_name: form.province_name,
    city_code: form.city_code,
    city_name: form.city_name,
    district_code: form.district_code,
    district_name: form.district_name,
    intro: form.description.trim(),
    cover_image: form.cover_image?.trim() ?? '',
    avatar: form.avatar?.trim() ?? '',
    tags: normalizeNetbarTags(form.tags),
    license_asset_id: form.licenseAssetId,
    authorization_asset_id: form.authorizationAssetId,
  };
  return post('apply', application, NETBAR_ENROLLMENT_API_ROOT);
}

export async function getNetbarRegions() {
  const catalogue = await getAdministrativeRegions();
  return { ...catalogue, provinces: catalogue.items };
}

export const getNetbarAuthorizationTemplateUrl = () => `${getApiBaseUrl()}/netbar-authorization.html`;

// Running a venue. The owner's panels check these replies themselves, each by its own rules.

export const getMyNetbar = () => get('owner', undefined, NETBAR_REGION_API_ROOT).then(readNetbarOwnerVenue);

export const submitNetbarProfile = (profile: Fields) => post('owner/profile', profile);

export const getNetbarPrizeState = () => get('owner/prizes');

export const saveNetbarPrizeDraft = (prizes: NetbarPrizeDraft[]) => post('owner/prize-draft', { prizes });

export const submitNetbarPrizeDraft = (version_id: number | string) => post('owner/prize-submit', { version_id });

export const restockNetbarPrize = (request: NetbarRestockPending) => post('owner/restock', request);

export const setNetbarLotteryPaused = (paused: boolean) => post('owner/lottery-pause', { paused });

export const lookupNetbarRedemption = (redemption_code: string) =>
  (NETBAR_CREDENTIAL_V2_ENABLED ? post : get)('owner/redemption', { redemption_code }, NETBAR_CREDENTIAL_API_ROOT);

export const redeemNetbarPrize = (redemption_code: string) =>
  post('owner/redeem', { redemption_code }, NETBAR_CREDENTIAL_API_ROOT);

export const getNetbarOwnerRecords = (mode: 'draws' | 'winnings' | 'redemptions' = 'draws', page = 1) =>
  get('owner/records', { mode, page }, NETBAR_CREDENTIAL_API_ROOT);

export const getNetbarOwnerIncome = (page = 1) => get('owner/income', { page });

/** `date` is a day in UTC+8, like 2026-03-08. */
export const getNetbarOwnerDashboard = (date: string) => get('owner/dashboard', { date });

export const applyNetbarWithdrawal = (amount: string, request_key: string) =>
  post('owner/withdrawal', { amount, request_key });

export const getNetbarWithdrawals = (page = 1) => get('owner/withdrawals', { page });
