import { randomInt } from 'node:crypto';

import type { Person } from '../people/person.ts';

export type Claim = { person: Person; cents: number; at: number };

/** Reckoned in cents, so that the shares add up to the whole. */
export type Packet = { cents: number; shares: number; claims: Claim[] };

export const createPacket = (amount: number, shares: number): Packet => ({
  cents: Math.round(amount * 100),
  shares,
  claims: [],
});

export const claimedCents = ({ claims }: Packet) => claims.reduce((sum, { cents }) => sum + cents, 0);

/** Up to twice the mean of what is left, which leaves everybody else a cent; the last one takes the rest. */
export function drawShare(packet: Packet, person: Person, at: number): Claim {
  const left = packet.cents - claimedCents(packet);
  const waiting = packet.shares - packet.claims.length;
  const claim = { person, at, cents: waiting === 1 ? left : randomInt(1, Math.floor((2 * left) / waiting)) };
  packet.claims.unshift(claim);
  return claim;
}
