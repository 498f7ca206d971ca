import { ApiError } from '@/core/api/api-error';
import { parseJson } from '@/core/api/envelope';
import { getApiBaseUrl } from '@/core/api/environment';
import { asRecord } from '@/core/api/readers';
import { Refusal } from '@/core/errors';
import { beijingFields, beijingMinuteText, readTime, twoDigits } from '@/core/time';

import type { NetbarLotteryPool, NetbarPoints, PendingNetbarDraw } from './records';

export const NETBAR_LOTTERY_CODES = Object.freeze({
  /** The pool is no longer the one that the player confirmed; nothing was charged. */
  VERSION_CHANGED: 62003,
  REQUEST_CONFLICT: 62006,
});

/** Null where no draw is pending. What can't be read may have been paid for, so it is never passed over. */
export function parsePendingNetbarDraw(stored: string | null, venueId: number | null): PendingNetbarDraw | null {
  if (!stored) return null;
  const record = asRecord(parseJson(stored)) ?? {};
  const { venue_id, request_id, expected_version } = record;
  const isSound =
    venue_id === venueId &&
    typeof request_id === 'string' &&
    /^[\w-]{8,64}$/.test(request_id) &&
    typeof expected_version === 'string' &&
    expected_version !== '';
  if (!isSound) throw new Refusal('抽奖请求记录异常，请联系客服核实后再抽奖');
  return record as PendingNetbarDraw;
}

/** Nobody is asked to confirm a cost that the pool did not name. */
export const canOfferNetbarDraw = ({ paused, draw_cost }: NetbarLotteryPool, { balance }: NetbarPoints) =>
  !paused && draw_cost !== null && balance >= draw_cost;

export const netbarDrawCost = ({ draw_cost }: NetbarLotteryPool) => draw_cost ?? '—';

const FINAL_REFUSALS = { draw: [62002, 62003, 62004, 62005], restock: [62009] };

/** Whether the service has said that it did not perform a stored request, and never will. */
export function canClearNetbarPendingRequest(kind: keyof typeof FINAL_REFUSALS, error: unknown): boolean {
  return error instanceof ApiError && FINAL_REFUSALS[kind].some((code) => code === error.businessCode);
}

export const isNetbarVersionChanged = (error: unknown) =>
  error instanceof ApiError && error.businessCode === NETBAR_LOTTERY_CODES.VERSION_CHANGED;

const statusTexts = new Map([
  ['thanks', '谢谢参与'],
  ['valid', '待核销'],
  ['expired', '已过期'],
  ['redeemed', '已核销'],
]);

export const netbarDrawStatusText = (status: string) => statusTexts.get(status) ?? status;

/** "2026-03-08 20:15:00" in UTC+8, wherever the device is. */
export function netbarTime(value: unknown): string {
  const date = readTime(value);
  const second = date ? beijingFields(date).second : Number.NaN;
  if (!date || Number.isNaN(second)) return '—';
  return `${beijingMinuteText(date)}:${twoDigits(second)}`;
}

const pauseReasons = new Map([
  ['no_approved_pool', '奖池尚未审核生效'],
  ['configuration_changed', '平台规则已调整，等待网吧更新奖池'],
  ['venue_disabled', '网吧已停止营业'],
  ['manually_paused', '网吧暂时关闭抽奖'],
  ['sold_out', '全部奖品已售罄'],
]);

export const netbarPauseReason = (code: string) => pauseReasons.get(code) ?? '当前不可抽奖，请稍后刷新';

/** A prize may bear a path of the site. */
export const prizeImageSource = (image: string) => (/^\/(?!\/)/.test(image) ? getApiBaseUrl() + image : image);

export const normalizeNetbarManualCode = (typed = '') => typed.replace(/\s/g, '');

/** "01234 56789"; empty for what is no manual code. */
export const formatNetbarManualCode = (code: string) =>
  /^\d{10}$/.test(code) ? `${code.slice(0, 5)} ${code.slice(5)}` : '';

/** Empty for what is no draw number. */
export const netbarDrawNo = (value: unknown) => (typeof value === 'string' && /^CJ\d{20}$/.test(value) ? value : '');
