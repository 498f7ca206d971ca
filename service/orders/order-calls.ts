import { Refusal, text, whole } from '../frame/calls.ts';
import { appConfig } from '../start/config-calls.ts';
import type { Calls, World } from '../world.ts';
import { SERVED, WAITING, sellerOf } from './orders.ts';
import { orderRecord, progressRecord } from './records.ts';

const SELLER_SIDE = 2;
const LONGEST_REVIEW = 200;

export function placedOrderCalls({ open, signedIn }: Calls, { orders }: World) {
  signedIn.post('/api/games/my_order', (asked, me) => {
    const isSeller = whole(asked.type) === SELLER_SIDE;
    const mine = orders.all.filter(
      (order) => (isSeller ? sellerOf(order) : order.buyer) === me && order.status === whole(asked.status),
    );
    const { site_moneyname, gift_tixian_name } = appConfig;
    // All at once: nobody asks for a second page.
    return { data: mine.map(orderRecord), configInfo: { site_moneyname, gift_tixian_name } };
  });

  open.post('/api/games/peiwan_progress', ({ sell_id }, me) => {
    const queue = orders.all.filter(
      (order) => sellerOf(order).id === whole(sell_id) && [WAITING, SERVED].includes(order.status),
    );
    return progressRecord(queue.toReversed(), me);
  });

  signedIn.post('/api/games/status', ({ id, status }, me) => {
    if (whole(status) !== SERVED) throw new Refusal('不支持此操作');
    orders.accept(orders.find(whole(id), me), me);
  });

  const actions = new Map([
    [1, orders.cancel],
    [2, orders.refund],
    [3, orders.complete],
  ]);

  signedIn.post('/api/games/tuipass', ({ id, type }, me) => {
    const act = actions.get(whole(type));
    if (!act) throw new Refusal('不支持此操作');
    act(orders.find(whole(id), me), me);
  });

  signedIn.post('/api/games/dianping', ({ id, body, dafen }, me) => {
    const order = orders.find(whole(id), me);
    const stars = whole(dafen);
    if (stars < 1 || stars > 5) throw new Refusal('请选择评分');
    if (!text(body)) throw new Refusal('请输入点评');
    if (text(body).length > LONGEST_REVIEW) throw new Refusal(`点评最多${LONGEST_REVIEW}字`);
    orders.review(order, me, stars, text(body));
  });
}
