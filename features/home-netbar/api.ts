import { type Fields, asNumber, asRecord, asRecords, listOf, orNull, recordOf } from '@/core/api/readers';
import type { AdministrativeAddress } from '@/core/api/regions';
import { LoginRequired, Refusal } from '@/core/errors';

import { readNetbarActivity } from './activities/records';
import type { ListedStatus } from './binding/rules';
import {
  type PendingNetbarDraw,
  readNetbarAds,
  readNetbarCheckin,
  readNetbarDrawRecords,
  readNetbarDrawResult,
  readNetbarEnrollmentStatus,
  readNetbarPoints,
  readNetbarPool,
  readNetbarVenue,
  readNetbarVenuePage,
} from './records';
import {
  NETBAR_ACTIVITY_API_ROOT,
  NETBAR_AD_API_ROOT,
  NETBAR_CREDENTIAL_API_ROOT,
  NETBAR_REGION_API_ROOT,
  NETBAR_TOURNAMENT_API_ROOT,
  requestNetbar,
} from './request';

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

// Companions of a venue. The replies are still to be checked: `readNetbarPlayers` and `readNetbarPlayerStatus` do.

export const getNetbarPlayers = (venue_id: number, page = 1) => get('players', { venue_id, page });

export const getNetbarPlayerStatus = () => get('player/status');

export const applyNetbarPlayer = (venue_id: number) => post('player/apply', { venue_id });

export const cancelNetbarPlayer = () => post('player/cancel', {});

export const leaveNetbarPlayer = () => post('player/leave', {});

export const getNetbarOwnerPlayers = (status: ListedStatus = 'pending', page = 1) =>
  get('owner/players', { status, page });

export const reviewNetbarPlayer = (player_user_id: number, decision: 'approve' | 'reject') =>
  post('owner/player-review', { player_user_id, decision });

export const unbindNetbarPlayer = (player_user_id: number) => post('owner/player-unbind', { player_user_id });

// Activities

const readActivities = recordOf({ items: listOf(readNetbarActivity) });

export const getNetbarActivities = (venue_id: number, page = 1) =>
  get('activity', { venue_id, page }, NETBAR_ACTIVITY_API_ROOT).then(readActivities);

/** An empty status asks for all. */
export const getNetbarOwnerActivities = (status = '') =>
  get('owner/activities', { status }, NETBAR_ACTIVITY_API_ROOT).then(readActivities);

export const saveNetbarActivity = (record: Fields) => post('owner/activity/save', record, NETBAR_ACTIVITY_API_ROOT);

export const setNetbarActivityStatus = (id: number, status: 'published' | 'hidden') =>
  post('owner/activity/status', { id, status }, NETBAR_ACTIVITY_API_ROOT);
