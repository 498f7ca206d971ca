import { randomBytes, randomInt } from 'node:crypto';

import { Refusal } from '../frame/calls.ts';
import type { Clock } from '../frame/clock.ts';
import { DAY, timeText } from '../frame/times.ts';
import type { Person } from '../people/person.ts';
import type { Points } from './points.ts';
import type { Venue } from './venues.ts';

export const DRAW_COST = 10;
export const PRIZE_VALID_DAYS = 7;
/** Chances count in basis points. */
export const CERTAIN = 10_000;

export type Prize = {
  id: number;
  name: string;
  image: string;
  content: string;
  conditions: string;
  chance: number;
  stock: number;
};

/** What can be won at a venue now; `version` is 0 until one has been approved. */
export type Pool = { version: number; isPaused: boolean; prizes: Prize[] };

export type Draw = {
  id: number;
  no: string;
  person: Person;
  venue: Venue;
  cost: number;
  at: number;
  /** As it was when it was won. */
  prize: Prize | null;
  /** Like the two codes and `redeemedAt`, empty without a prize. */
  expiresAt: number;
  manualCode: string;
  redemptionCode: string;
  redeemedAt: number;
};

/** The chance of a prize that is sold out goes to winning nothing. */
export const chanceOf = ({ chance, stock }: Prize) => (stock > 0 ? chance : 0);

/** What a player confirms: it changes whenever the chances do. */
export const versionOf = ({ version, prizes }: Pool) =>
  [`v${version}`, ...prizes.filter(({ stock }) => stock === 0).map(({ id }) => id)].join('-');

export function statusOf({ prize, redeemedAt, expiresAt }: Draw, now: number) {
  if (!prize) return 'thanks';
  return redeemedAt ? 'redeemed' : now < expiresAt ? 'valid' : 'expired';
}

export function pauseReasonOf(venue: Venue, { isPaused, prizes }: Pool) {
  if (!venue.isOpen) return 'venue_disabled';
  if (prizes.length === 0) return 'no_approved_pool';
  if (isPaused) return 'manually_paused';
  return prizes.some(({ stock }) => stock > 0) ? '' : 'sold_out';
}

function roll(prizes: Prize[]): Prize | null {
  let lot = randomInt(CERTAIN);
  for (const prize of prizes) {
    lot -= chanceOf(prize);
    if (lot < 0) return prize;
  }
  return null;
}

export type Lottery = ReturnType<typeof createLottery>;

export function createLottery(clock: Clock, points: Points, pools: Map<Venue, Pool>) {
  /** The latest first. */
  const draws: Draw[] = [];
  const answered = new Map<string, { body: string; answer: Draw | Refusal }>();

  const poolOf = (venue: Venue): Pool => pools.get(venue) ?? { version: 0, isPaused: false, prizes: [] };

  function note(person: Person, venue: Venue, prize: Prize | null, at = clock.now()): Draw {
    const id = draws.length + 1;
    const draw = {
      id,
      no: `CJ${timeText(at).replace(/\D/g, '')}${String(id).padStart(6, '0')}`,
      person,
      venue,
      cost: DRAW_COST,
      at,
      prize: prize && { ...prize },
      expiresAt: prize ? at + PRIZE_VALID_DAYS * DAY : 0,
      manualCode: prize ? String(randomInt(1e10)).padStart(10, '0') : '',
      redemptionCode: prize ? randomBytes(16).toString('hex') : '',
      redeemedAt: 0,
    };
    draws.unshift(draw);
    return draw;
  }

  function perform(person: Person, venue: Venue, version: string): Draw {
    const pool = poolOf(venue);
    if (!venue.isOpen || pool.prizes.length === 0) throw new Refusal('本网吧当前没有可抽的奖池', 62005);
    if (pauseReasonOf(venue, pool)) throw new Refusal('本网吧已暂停抽奖', 62004);
    if (version !== versionOf(pool)) throw new Refusal('奖池已更新，请重新确认', 62003);
    points.spend(person, venue, DRAW_COST);
    const prize = roll(pool.prizes);
    if (prize) prize.stock -= 1;
    return note(person, venue, prize);
  }

  return {
    pools,
    poolOf,
    draws,
    /** A draw that costs nothing and takes no stock, for those of the past. */
    note,

    /** A request keeps its first answer, a refusal too: the client drops what was refused, trusting that. */
    draw(person: Person, venue: Venue, requestId: string, version: string) {
      const key = `${person.id} ${requestId}`;
      const body = `${venue.id} ${version}`;
      const known = answered.get(key);
      if (known) {
        if (known.body !== body) throw new Refusal('请求号已用于另一次抽奖，请联系客服核实', 62006);
        if (known.answer instanceof Refusal) throw known.answer;
        return { draw: known.answer, duplicate: true };
      }
      try {
        const draw = perform(person, venue, version);
        answered.set(key, { body, answer: draw });
        return { draw, duplicate: false };
      } catch (error) {
        if (error instanceof Refusal) answered.set(key, { body, answer: error });
        throw error;
      }
    },
  };
}
