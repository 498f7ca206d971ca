import type { Companions } from '../companions/companions.ts';
import { type OrderGround, createOrders } from './orders.ts';
import { placeSampleOrders } from './sample/orders.ts';

export function orderState(world: OrderGround & { companions: Companions }) {
  const orders = createOrders(world);
  placeSampleOrders(orders, world.people, world.companions);
  return { orders };
}
