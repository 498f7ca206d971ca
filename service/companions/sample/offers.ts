import { type Game, games } from '../games.ts';

export type Offer = {
  mobile: string;
  /** The id of the game. */
  game: number;
  skill: string;
  intro: string;
  /** Diamonds for the game's first unit. */
  price: number;
  labels: string[];
  rating: number;
  orders: number;
  isPaused?: boolean;
  isInPerson?: boolean;
  isCertified?: boolean;
  status?: 0 | 3;
  refusal?: string;
};

const star = '13800000002';

export const turn = <T>(list: T[], index: number): T => list[index % list.length]!;

const mobileOf = (person: number) => `1390000${1000 + person}`;

function offerOf(mobile: string, game: Game, index: number, round: number): Offer {
  return {
    mobile,
    game: game.id,
    skill: turn(game.skills, round),
    intro: turn(game.intros, round),
    price: 12 + ((index * 11) % 60),
    labels: [turn(game.labels, round), turn(game.labels, round + 1)],
    // A newcomer has no rating yet.
    rating: index % 9 ? Number((4.2 + ((index * 7) % 8) / 10).toFixed(1)) : 0,
    orders: index % 9 ? (index * 53) % 700 : 0,
  };
}

const played = games.slice(0, 6);

const regulars = Array.from({ length: 34 }, (_, index) =>
  offerOf(mobileOf((index * 7) % 27), turn(played, index * 5 + 3), index, Math.floor(index / played.length)),
);

/** The first game fills several pages. */
const crowd = Array.from({ length: 29 }, (_, person) => mobileOf(person))
  .filter((mobile) => !regulars.some((offer) => offer.mobile === mobile && offer.game === 1))
  .map((mobile, index) => offerOf(mobile, games[0]!, regulars.length + index, index));

const untried = { labels: [], rating: 0, orders: 0 };

/** The star of the ready accounts, then everyone else with a game or several. Other samples point to their places: only append. */
export const offers: Offer[] = [
  {
    mobile: star,
    game: 1,
    skill: '国服打野',
    intro: '国服打野，耐心教学，不催不吼。',
    price: 30,
    labels: ['上分', '教学'],
    rating: 4.96,
    orders: 1286,
  },
  {
    mobile: star,
    game: 2,
    skill: '超凡大师',
    intro: '中野双修，带你看懂地图。',
    price: 45,
    labels: ['上分', '教学'],
    rating: 4.9,
    orders: 402,
  },
  {
    mobile: star,
    game: 6,
    skill: '',
    intro: '聊聊天，唱唱歌。',
    price: 60,
    labels: ['聊天', '唱歌'],
    rating: 5,
    orders: 77,
    isPaused: true,
  },
  ...regulars,
  ...crowd,
  {
    ...untried,
    mobile: star,
    game: 5,
    skill: '业余五段',
    intro: '成都线下，棋盘我带。',
    price: 80,
    isInPerson: true,
    status: 0,
  },
  {
    ...untried,
    mobile: star,
    game: 3,
    skill: '钻石',
    intro: '报点清楚，残局不慌。',
    price: 36,
    status: 3,
    refusal: '技能介绍与截图不符',
  },
  {
    ...untried,
    mobile: '13800000001',
    game: 1,
    skill: '星耀一',
    intro: '辅助专精，心态很好。',
    price: 18,
    status: 3,
    refusal: '截图看不清段位，请重新上传',
    isCertified: false,
  },
];
