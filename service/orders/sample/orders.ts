import type { Companions } from '../../companions/companions.ts';
import { minutesAgo } from '../../frame/times.ts';
import type { People } from '../../people/people.ts';
import { COMPLETED, type Order, type Orders, REFUNDED, SERVED } from '../orders.ts';

const PLAYER = '小满不打野';

type Sketch = [minutes: number, buyer: string, service: number, count: number, more?: Partial<Order>];

/** The oldest first. */
const sketches: Sketch[] = [
  [11_000, PLAYER, 101, 4, { status: COMPLETED, reviewedAt: minutesAgo(10_800) }],
  [7300, PLAYER, 103, 1, { status: REFUNDED, remark: '想听几首老歌' }],
  [2900, '慢半拍的长颈鹿先生今天也在努力上分', 102, 5, { status: COMPLETED, reviewedAt: minutesAgo(2600) }],
  [1500, PLAYER, 102, 2, { status: COMPLETED }],
  [70, PLAYER, 102, 1, { status: SERVED, remark: '想练中单，麻烦多讲讲对线和游走的时机，我开麦。' }],
  [52, '拾光', 101, 3, { status: SERVED }],
  [38, '星野', 102, 4],
  [24, PLAYER, 101, 2, { remark: '微信区，晚上八点开始' }],
  [9, '青柠', 102, 1],
];

export function placeSampleOrders(orders: Orders, people: People, companions: Companions) {
  for (const [minutes, buyer, service, count, more] of sketches) {
    const companion = companions.all.find(({ id }) => id === service)!;
    const price = companion.prices[0]!;
    const at = minutesAgo(minutes);
    const order = orders.add({ companion, buyer: people.named(buyer), price, count, remark: '', at, ...more });
    if (order.status === COMPLETED) orders.paySeller(order, minutesAgo(minutes - 120));
  }
}
