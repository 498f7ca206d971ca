import type { Ground } from '../ground.ts';
import type { Coupons } from '../registration/coupons.ts';
import { giveGeneralCoupons } from './sample-coupons.ts';

export function walletState(world: Ground & { coupons: Coupons }) {
  giveGeneralCoupons(world.people.named('小满不打野'), world.coupons);
  return {};
}
