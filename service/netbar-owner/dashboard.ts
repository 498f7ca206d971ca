import { Refusal } from '../frame/calls.ts';
import { DAY } from '../frame/times.ts';
import { talvoNumber } from '../people/people.ts';
import { type VenueOrder, paidFor, shareOf } from './orders.ts';

export const HOUR = 3600;
const RANKING_LIMIT = 10;

/** Not a number for what is no date. */
export const startOfDay = (date: string) => Date.parse(`${date}T00:00:00+08:00`) / 1000;

const within = (orders: VenueOrder[], from: number, seconds: number) =>
  orders.filter(({ at }) => at >= from && at < from + seconds);

const amountsOf = (orders: VenueOrder[]) => ({ paid_amount: paidFor(orders), share_amount: shareOf(orders) / 100 });

const metricsOf = (orders: VenueOrder[]): Record<string, number> => ({
  ...amountsOf(orders),
  customer_count: new Set(orders.map(({ customer }) => customer.id)).size,
  order_count: orders.length,
});

const rankingOf = (orders: VenueOrder[]) =>
  [...Map.groupBy(orders, ({ companion }) => companion)]
    .map(([companion, own]) => ({
      player_user_id: companion.id,
      talvo_id: talvoNumber(companion),
      nickname: companion.nickname,
      avatar: companion.avatar,
      order_count: own.length,
      paid_amount: paidFor(own),
    }))
    .sort((one, other) => other.order_count - one.order_count || other.paid_amount - one.paid_amount)
    .slice(0, RANKING_LIMIT)
    .map((entry, index) => ({ rank: index + 1, ...entry }));

/** One day of a venue's orders. Against a day without any there is no change to tell. */
export function dashboardOf(all: VenueOrder[], date: string) {
  const start = startOfDay(date);
  if (Number.isNaN(start)) throw new Refusal('日期格式不正确');
  const orders = within(all, start, DAY);
  const metrics = metricsOf(orders);
  const changes = Object.entries(metricsOf(within(all, start - DAY, DAY)))
    .filter(([, before]) => before > 0)
    .map(([key, before]) => [key, (metrics[key]! / before - 1) * 100]);

  return {
    date,
    timezone: 'Asia/Shanghai',
    metrics,
    change_percent: Object.fromEntries(changes),
    hourly_trend: Array.from({ length: 24 }, (_, hour) => ({
      hour,
      ...amountsOf(within(orders, start + hour * HOUR, HOUR)),
    })),
    ranking_limit: RANKING_LIMIT,
    player_ranking: rankingOf(orders),
  };
}
