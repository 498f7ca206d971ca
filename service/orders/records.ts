import { type Companion, gameOf, priceRecords } from '../companions/companions.ts';
import { timeText } from '../frame/times.ts';
import type { Party, Person } from '../people/person.ts';
import { type Order, REFUNDED, SERVED, chargeOf, discountOf, incomeOf, sellerOf } from './orders.ts';

/** What the workspace lists, and what every fuller record of a service begins with. */
export const serviceRecord = (companion: Companion) => ({
  id: companion.id,
  user_id: companion.person.id,
  game_id: companion.game,
  game_title: gameOf(companion).title,
  game_image: gameOf(companion).image,
  status: companion.status,
  zanting: companion.isPaused ? 1 : 0,
  type: companion.isInPerson ? 1 : 0,
});

/** What the companion sent in. */
export const applicationRecord = (companion: Companion) => ({
  city: companion.city,
  jineng: companion.skill,
  daqu: companion.region,
  weizhi: companion.position,
  leixing: companion.style,
  dec: companion.intro,
  bg_img: companion.screenshot,
  voc: companion.voice.url,
  vocsen: companion.voice.seconds,
  money_list: priceRecords(companion),
});

const partyRecord = ({ id, nickname, avatar }: Party) => ({ id, nickname, avatar });

export const orderRecord = (order: Order) => ({
  id: order.id,
  status: order.status,
  is_tui: order.isCancelled ? 1 : 0,
  sell_id: sellerOf(order).id,
  game_id: order.companion.id,
  game_title: gameOf(order.companion).title,
  game_image: gameOf(order.companion).image,
  price: order.price.amount,
  danwei: order.price.unit,
  num: order.count,
  totalprice: chargeOf(order),
  shouprice: order.status === REFUNDED ? 0 : incomeOf(order),
  hongbao_money: discountOf(order),
  // The client has no line of its own for a meeting.
  remark: [order.meeting?.time, order.meeting?.address, order.remark].filter(Boolean).join(' · '),
  create_time: timeText(order.at),
  p_time: order.reviewedAt,
  sellInfo: partyRecord(sellerOf(order)),
  userInfo: partyRecord(order.buyer),
});

/** Anybody may see a queue, so it names no buyer. */
export function progressRecord(queue: Order[], me: Person | null) {
  const serving = queue.filter(({ status }) => status === SERVED);
  const waiting = queue.filter(({ status }) => status !== SERVED);
  return {
    serving_count: serving.length,
    waiting_count: waiting.length,
    list: [...serving, ...waiting].map(({ companion, buyer, price, count, at, status }) => ({
      game_title: gameOf(companion).title,
      num: count,
      danwei: price.unit,
      create_time_text: timeText(at).slice(5, 16),
      status_text: status === SERVED ? '服务中' : '待服务',
      is_mine: buyer === me ? 1 : 0,
    })),
  };
}
