import { getApiBaseUrl } from '@/core/api/environment';
import { asFlag, asNumber, asNumberOrNull, asRecord, asText, listOf, recordOf } from '@/core/api/readers';
import { Refusal } from '@/core/errors';
import { holds } from '@/features/home-netbar/holds';

import type { NetbarPrizeDraft } from '../records';

export const FAILED = '操作失败，请重试';

/** Chances count in basis points. */
const CERTAIN = 10_000;

const readPrize = recordOf({
  id: asNumber,
  name: asText,
  image: asText,
  content: asText,
  conditions: asText,
  probability_bp: asNumber,
  stock: asNumber,
});
export type PoolPrize = ReturnType<typeof readPrize>;

const readVersion = recordOf({ id: asNumber, status: asText, reject_reason: asText, prizes: listOf(readPrize) });
export type NetbarPrizeVersion = ReturnType<typeof readVersion>;

const readState = recordOf({
  pool: recordOf({ active_version_id: asNumberOrNull, paused: (value) => asFlag(value) || asNumber(value) !== 0 }),
  versions: listOf(readVersion),
  rules: recordOf({ thanks_max_basis_points: asNumberOrNull, thanks_default_basis_points: asNumberOrNull }),
  management_limited: asFlag,
});
export type NetbarPrizeState = ReturnType<typeof readState>;

/** A success without a state must not tell an owner that there is no pool. */
export function readNetbarPrizeState(data: unknown): NetbarPrizeState {
  if (!asRecord(data)) throw new Refusal(FAILED);
  return readState(data);
}

export const activeVersionOf = ({ pool, versions }: NetbarPrizeState) =>
  versions.find(({ id }) => id === pool.active_version_id) ?? null;

/** What a version leaves to winning nothing may be no more than the platform allows. */
export function fitsThanksLimit({ prizes }: NetbarPrizeVersion, limit: number | null): boolean {
  const thanks = prizes.reduce((rest, { probability_bp }) => rest - probability_bp, CERTAIN);
  return limit !== null && thanks >= 0 && thanks <= limit;
}

/** Whether a version holds the very prizes that were sent. A new one was sent without an id, but with its stock. */
export const isSentDraft = ({ status, prizes }: NetbarPrizeVersion, sent: NetbarPrizeDraft[]) =>
  status === 'draft' &&
  prizes.length === sent.length &&
  sent.every(({ id, initial_stock: stock, ...prize }, index) =>
    holds(prizes[index]!, { ...prize, ...(id ? { id } : { stock }) }),
  );

export const percentText = (basisPoints: number | null) => `${basisPoints === null ? '—' : basisPoints / 100}%`;

/** A draft takes https or a site path, and a service on plain http hands out neither. */
export function prizeImageForDraft(image: string, host = getApiBaseUrl()): string {
  return host.startsWith('http:') && image.startsWith(`${host}/`) ? image.slice(host.length) : image;
}
