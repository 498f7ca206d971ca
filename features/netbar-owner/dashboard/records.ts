/*
 * Turns an unknown reply into a typed dashboard for one venue and day, or throws a Refusal at the
 * first value that doesn't fit. The checks go through ensure, which both stops the read and
 * narrows the type. readNetbarOwnerDashboard first makes sure that the reply answers the question
 * asked, then reads totals, hours and ranking, and compares the lengths of the lists last.
 */
import { type Fields, asRecord, asText, isWhole } from '@/core/api/readers';
import { Refusal } from '@/core/errors';

/** In the order of their cells; the first two are also the series of the chart. */
export const NETBAR_DASHBOARD_METRICS = Object.freeze([
  ['paid_amount', '订单实付', '钻石'],
  ['share_amount', '网吧分成', 'Talvo币'],
  ['customer_count', '服务人数', '人'],
  ['order_count', '完成订单', '单'],
] as const);

export type MetricKey = (typeof NETBAR_DASHBOARD_METRICS)[number][0];
export type Series = 'paid_amount' | 'share_amount';

function ensure(holds: boolean): asserts holds {
  if (!holds) throw new Refusal('经营统计数据不完整，请刷新重试');
}

/**
 * Zero passes; a negative number, NaN, Infinity or a numeric string such as '12' is refused, not
 * converted.
 */
function amount(value: unknown): number {
  ensure(typeof value === 'number' && Number.isFinite(value) && value >= 0);
  return value;
}

function count(value: unknown, least: number): number {
  ensure(isWhole(value, least));
  return value;
}

/** A row that is no record stays in the list, and fails there. */
function rows(value: unknown): Fields[] {
  ensure(Array.isArray(value));
  return value.map((row) => asRecord(row) ?? {});
}

const amountsOf = (row: Fields) => ({ paid_amount: amount(row.paid_amount), share_amount: amount(row.share_amount) });

/**
 * The index from map is the hour expected here, so with the later length check of 24 each hour
 * from 0 to 23 stands exactly once and in order.
 */
function readHour(row: Fields, hour: number) {
  ensure(row.hour === hour);
  return { hour, ...amountsOf(row) };
}

/**
 * Ranks must run 1, 2, 3 without gaps or ties: a second row with rank 1 is refused, as index 1
 * asks for 2.
 */
function readRanked({ rank, nickname, avatar, ...row }: Fields, index: number) {
  ensure(rank === index + 1 && typeof nickname === 'string' && typeof avatar === 'string');
  return {
    rank: index + 1,
    player_user_id: count(row.player_user_id, 1),
    nickname,
    avatar,
    talvo_id: asText(row.talvo_id),
    order_count: count(row.order_count, 0),
    paid_amount: amount(row.paid_amount),
  };
}

/** Refuses a doubtful reply whole: an owner would take a part of the day's figures for all of them. */
export function readNetbarOwnerDashboard(data: unknown, venueId: number, date: string) {
  // A reply that is no record becomes {}, and fails at venue_id.
  const reply = asRecord(data) ?? {};
  ensure(reply.venue_id === venueId && reply.date === date && reply.timezone === 'Asia/Shanghai');
  const totals = asRecord(reply.metrics) ?? {};
  // change_percent is only made a record; its values pass unchecked, so whoever shows them must
  // check them.
  const dashboard = {
    metrics: {
      ...amountsOf(totals),
      customer_count: amount(totals.customer_count),
      order_count: amount(totals.order_count),
    },
    change_percent: asRecord(reply.change_percent) ?? {},
    hourly_trend: rows(reply.hourly_trend).map(readHour),
    ranking_limit: count(reply.ranking_limit, 1),
    player_ranking: rows(reply.player_ranking).map(readRanked),
  };
  ensure(dashboard.hourly_trend.length === 24 && dashboard.player_ranking.length <= dashboard.ranking_limit);
  return dashboard;
}

export type NetbarOwnerDashboard = ReturnType<typeof readNetbarOwnerDashboard>;
