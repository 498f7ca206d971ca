import type { GiftBox } from '../gifts/gifts.ts';
import type { Ground } from '../ground.ts';
import type { Person } from '../people/person.ts';
import type { Coupons } from '../registration/coupons.ts';
import { createCheckins } from './checkins.ts';
import { giveGeneralCoupons } from './sample/coupons.ts';
import { createWheel } from './wheel.ts';

export function walletState(world: Ground & { coupons: Coupons; giftBox: (person: Person) => GiftBox }) {
  giveGeneralCoupons(world.people.named('小满不打野'), world.coupons);
  const checkins = createCheckins(world);
  return { checkins, wheel: createWheel(world, checkins) };
}
