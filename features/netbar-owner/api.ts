import { getApiBaseUrl } from '@/core/api/environment';
import type { Fields } from '@/core/api/readers';
import { getAdministrativeRegions } from '@/core/api/regions';
import { readNetbarOwnerVenue } from '@/features/home-netbar/records';
import {
  NETBAR_CREDENTIAL_API_ROOT,
  NETBAR_ENROLLMENT_API_ROOT,
  NETBAR_REGION_API_ROOT,
  requestNetbar,
} from '@/features/home-netbar/request';

import { applicationOf } from './enrollment/rules';
import type { NetbarApplicationForm, NetbarPrizeDraft, NetbarRestockPending } from './records';

/** Once the service takes a redemption code in a body, and the ten-digit one as well. */
export const NETBAR_CREDENTIAL_V2_ENABLED: boolean = false;

const get = (path: string, query?: Fields, root?: string) => requestNetbar(path, 'GET', query, root);
const post = (path: string, body: Fields, root?: string) => requestNetbar(path, 'POST', body, root);

// Enrolling a venue

export const submitNetbarEnrollment = async (form: NetbarApplicationForm) =>
  post('apply', applicationOf(form), NETBAR_ENROLLMENT_API_ROOT);

export async function getNetbarRegions() {
  const catalogue = await getAdministrativeRegions();
  return { ...catalogue, provinces: catalogue.items };
}

export const getNetbarAuthorizationTemplateUrl = () => `${getApiBaseUrl()}/netbar-authorization.html`;

// Running a venue. The panels check these replies themselves, each by its own rules.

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
