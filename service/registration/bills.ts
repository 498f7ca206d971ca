import { createHash } from 'node:crypto';

import type { Party } from '../people/person.ts';
import type { Project } from '../tournaments/tournaments.ts';
import type { Coupon } from './coupons.ts';

type Share = { player: Party; coupon: Coupon | null; discount: number };

/** What a roster costs, member by member. */
export type Bill = { project: Project; unitFee: number; shares: Share[]; discount: number; amount: number };

type CouponFor = (player: Party, fee: number) => Coupon | null;

/** A fee for a whole squad is split evenly, so that each member's coupon meets that member's share. */
export function billFor(project: Project, players: Party[], couponFor: CouponFor = () => null): Bill {
  const unitFee = project.feeIsPerPerson ? project.fee : Math.floor(project.fee / project.teamSize);
  const shares = players.map((player) => {
    const coupon = couponFor(player, unitFee);
    return { player, coupon, discount: Math.min(coupon?.amount ?? 0, unitFee) };
  });
  const discount = shares.reduce((sum, share) => sum + share.discount, 0);
  return { project, unitFee, shares, discount, amount: unitFee * shares.length - discount };
}

/** Changes when the bill or one of the further terms does, and only then. */
export function versionOf({ project, unitFee, shares }: Bill, ...terms: unknown[]) {
  const members = shares.map(({ player, coupon, discount }) => `${player.id} ${coupon?.id} ${discount}`).toSorted();
  return createHash('sha256')
    .update(JSON.stringify([project.id, unitFee, members, terms]))
    .digest('hex');
}

export const pricingMode = ({ feeIsPerPerson }: Project) => (feeIsPerPerson ? 'per_person' : 'legacy');

export const billRecord = ({ project, unitFee, shares, discount }: Bill) => ({
  original_amount_diamonds: unitFee * shares.length,
  discount_diamonds: discount,
  unit_fee_diamonds: unitFee,
  member_count: shares.length,
  member_fees: shares.map((share) => ({
    user_id: share.player.id,
    nickname: share.player.nickname,
    fee_diamonds: unitFee,
    discount_diamonds: share.discount,
    amount_diamonds: unitFee - share.discount,
    coupon_id: share.coupon?.id ?? 0,
    coupon_title: share.coupon?.title ?? '',
  })),
  signup_pricing_mode: pricingMode(project),
});
