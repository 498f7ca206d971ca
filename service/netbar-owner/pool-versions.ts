import { Refusal, fileAddress, text, whole } from '../frame/calls.ts';
import type { Clock } from '../frame/clock.ts';
import { CERTAIN, type Lottery, type Prize } from '../home-netbar/lottery.ts';
import type { Venue } from '../home-netbar/venues.ts';
import { REVIEW_TAKES } from './review.ts';

export const THANKS_USUAL = 2000;
export const THANKS_MOST = 5000;
const MOST_PRIZES = 50;
/** Above those of the sample pools. */
const FIRST_PRIZE_ID = 10_001;

type PoolVersion = {
  /** Counted for each venue. */
  id: number;
  status: 'draft' | 'pending' | 'active' | 'rejected' | 'archived';
  rejectReason?: string;
  prizes: Prize[];
};

/** With the id 0 for a new prize, whose stock alone counts. */
function readPrize(sent: unknown): Prize {
  const { id, name, image, content, conditions, probability_bp, initial_stock }: Record<string, unknown> = Object(sent);
  const prize = {
    id: whole(id),
    name: text(name),
    image: fileAddress(image),
    content: text(content),
    conditions: text(conditions),
    chance: whole(probability_bp, -1),
    stock: whole(initial_stock),
  };
  if (!prize.name || !prize.image || !prize.content) throw new Refusal('请补齐奖品的名称、图片和内容');
  if (prize.chance < 0 || prize.chance > CERTAIN || prize.stock < 0) throw new Refusal('奖品的概率或库存不正确');
  return prize;
}

export function readPrizes(sent: unknown): Prize[] {
  if (!Array.isArray(sent) || sent.length < 1 || sent.length > MOST_PRIZES) throw new Refusal('奖品数量须为1～50个');
  return sent.map(readPrize);
}

export type PoolVersions = ReturnType<typeof createPoolVersions>;

/** What an owner has drafted and sent in. The active version's prizes are those of the pool that players draw from. */
export function createPoolVersions(clock: Clock, lottery: Lottery) {
  const histories = new Map<Venue, PoolVersion[]>();
  /** A prize has one stock through all versions. Here it waits while the prize is in no active one. */
  const shelved = new Map<number, number>();
  let nextPrizeId = FIRST_PRIZE_ID;

  /** The latest first. */
  function of(venue: Venue): PoolVersion[] {
    const { version: id, prizes } = lottery.poolOf(venue);
    if (!histories.has(venue)) histories.set(venue, id ? [{ id, status: 'active', prizes }] : []);
    return histories.get(venue)!;
  }

  const livePrize = (venue: Venue, id: number) => lottery.poolOf(venue).prizes.find((prize) => prize.id === id);

  const stockOf = (venue: Venue, { id, stock }: Prize) => livePrize(venue, id)?.stock ?? shelved.get(id) ?? stock;

  function activate(venue: Venue, version: PoolVersion) {
    const { isPaused, prizes: leaving } = lottery.poolOf(venue);
    for (const { id, stock } of leaving) shelved.set(id, stock);
    for (const prize of version.prizes) prize.stock = stockOf(venue, prize);
    for (const earlier of of(venue)) if (earlier.status === 'active') earlier.status = 'archived';
    version.status = 'active';
    lottery.pools.set(venue, { version: version.id, isPaused, prizes: version.prizes });
  }

  return {
    of,
    stockOf,

    /** Earlier drafts stay. */
    draft(venue: Venue, sent: Prize[]): PoolVersion {
      const versions = of(venue);
      const unclaimed = new Map(versions.flatMap(({ prizes }) => prizes).map((prize) => [prize.id, prize]));
      const prizes = sent.map((prize) => {
        if (!prize.id) return { ...prize, id: nextPrizeId++ };
        const known = unclaimed.get(prize.id);
        if (!known) throw new Refusal('奖品不属于本网吧，或重复出现');
        unclaimed.delete(prize.id);
        return { ...prize, stock: stockOf(venue, known) };
      });
      const version: PoolVersion = { id: (versions[0]?.id ?? 0) + 1, status: 'draft', prizes };
      versions.unshift(version);
      return version;
    },

    submit(venue: Venue, id: number) {
      const version = of(venue).find((one) => one.id === id);
      if (version?.status === 'pending') return;
      if (version?.status !== 'draft') throw new Refusal('只有草稿可以提交审核');
      const thanks = version.prizes.reduce((rest, { chance }) => rest - chance, CERTAIN);
      if (thanks < 0 || thanks > THANKS_MOST) throw new Refusal('奖品概率不符合平台规则');
      version.status = 'pending';
      clock.after(REVIEW_TAKES, () => activate(venue, version));
    },

    /** Any refusal but 62009 would hold the owner's client to this request for good, so no quantity is too large. */
    restock(venue: Venue, id: number, quantity: number): Prize {
      const prize = venue.isOpen && livePrize(venue, id);
      if (!prize) throw new Refusal('奖品已不在当前生效奖池', 62009);
      prize.stock = Math.min(prize.stock + quantity, Number.MAX_SAFE_INTEGER);
      return prize;
    },
  };
}
