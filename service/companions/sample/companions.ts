import { soundAddress } from '../../art/sounds.ts';
import { minutesAgo } from '../../frame/times.ts';
import type { People } from '../../people/people.ts';
import type { Companion, Review } from '../companions.ts';
import { games } from '../games.ts';
import { type Offer, offers, turn } from './offers.ts';

const FIRST_ID = 101;

const praise: [author: string, stars: number, text: string][] = [
  ['拾光', 5, '节奏带得很好，每局结束都会讲哪里可以做得更好。'],
  ['南风知我意', 4.5, '逆风也不着急，一直在报点和鼓励队友。本来只想打两局，结果从晚饭后一直玩到十二点，下周还来。'],
  ['一颗薄荷糖', 5, '很准时，声音也好听。'],
  ['老陈不老', 4, '讲得细，就是我手跟不上。'],
  ['阿布布', 5, '笑了一整晚，还顺便赢了。'],
  ['山海', 5, '靠谱。'],
];

const albumOf = (id: number, size: number) =>
  Array.from({ length: size }, (_, index) => `/pictures/photo/${(id + index) % 100}.svg`);

const reviewsOf = (people: People, first: number, count: number): Review[] =>
  Array.from({ length: count }, (_, index) => {
    const [author, stars, text] = turn(praise, first + index);
    return { author: people.named(author), stars, text, at: minutesAgo(300 + index * 2100) };
  });

function serviceOf(people: People, { mobile, price, ...offer }: Offer, id: number): Companion {
  const person = people.byMobile(mobile)!;
  const { units, regions, positions } = games.find((game) => game.id === offer.game)!;
  // A few have not recorded anything.
  const seconds = id % 5 ? 3 + (id % 9) : 0;
  return {
    id,
    person,
    city: person.city,
    region: turn(regions, id) ?? '',
    position: turn(positions, id) ?? '',
    style: id % 2 ? '技术陪' : '娱乐陪',
    screenshot: `/pictures/cover/${id}.svg`,
    voice: { url: seconds ? soundAddress(id, seconds) : '', seconds },
    // The second unit lasts about three times as long. Not everybody offers it.
    prices: units.map((unit, index) => ({ unit, amount: index === 0 ? price : id % 8 ? price * 3 : 0 })),
    album: albumOf(id, id % 4),
    status: 1,
    refusal: '',
    isCertified: true,
    isPaused: false,
    isInPerson: false,
    travelFee: 0,
    notice: '',
    reviews: reviewsOf(people, id, Math.min(offer.orders, id % 4)).filter(({ author }) => author !== person),
    ...offer,
  };
}

export function sampleCompanions(people: People): Companion[] {
  const particular = new Map<number, Partial<Companion>>([
    [101, { album: albumOf(101, 14), reviews: reviewsOf(people, 0, 6), notice: '每晚八点到十二点在线，周末全天。' }],
    [105, { prices: [{ unit: '局', amount: 15_000 }] }],
    [107, { prices: [] }],
    [109, { isInPerson: true, travelFee: 15 }],
  ]);
  return offers.map((offer, index) => ({
    ...serviceOf(people, offer, FIRST_ID + index),
    ...particular.get(FIRST_ID + index),
  }));
}
