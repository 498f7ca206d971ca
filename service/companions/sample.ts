export type Game = {
  id: number;
  title: string;
  image: string;
  /** What its companions set prices for. */
  units: string[];
  regions: string[];
  positions: string[];
  labels: string[];
  skills: string[];
  intros: string[];
};

export const games: Game[] = [
  {
    id: 1,
    title: '王者荣耀',
    image: '/pictures/goods/15.svg',
    units: ['局', '小时'],
    regions: ['微信区', 'QQ区'],
    positions: ['打野', '中路', '发育路', '对抗路', '游走'],
    labels: ['上分', '教学', '娱乐局', '五排车队'],
    skills: ['荣耀王者', '王者五十星', '星耀一'],
    intros: ['赢了开心，输了复盘，绝不甩锅。', '辅助会跟人，也会喊加油。', '射手专精，团战站位稳。'],
  },
  {
    id: 2,
    title: '英雄联盟',
    image: '/pictures/goods/7.svg',
    units: ['局', '小时'],
    regions: ['电信一区', '网通一区'],
    positions: ['上单', '打野', '中单', '下路', '辅助'],
    labels: ['上分', '教学', '大乱斗'],
    skills: ['超凡大师', '钻石二'],
    intros: ['耐心教学，一局一总结。', '中单选手，会游走会指挥。'],
  },
  {
    id: 3,
    title: '无畏契约',
    image: '/pictures/goods/12.svg',
    units: ['局', '小时'],
    regions: [],
    positions: ['决斗', '先锋', '控场', '哨卫'],
    labels: ['上分', '枪法指导', '娱乐局'],
    skills: ['超凡先锋', '神话', '钻石'],
    intros: ['急停、预瞄、报点，一样一样来。', '残局不慌，听我指挥。'],
  },
  {
    id: 4,
    title: '和平精英',
    image: '/pictures/goods/10.svg',
    units: ['局', '小时'],
    regions: ['微信区', 'QQ区'],
    positions: [],
    labels: ['吃鸡车队', '刚枪', '娱乐局'],
    skills: ['无敌战神', '超级王牌'],
    intros: ['刚枪选手，落地先清一队。', '苟进决赛圈也是一种实力。'],
  },
  {
    id: 5,
    title: '棋牌桌游',
    image: '/pictures/goods/5.svg',
    units: ['小时', '整晚'],
    regions: [],
    positions: [],
    labels: ['教学', '娱乐局'],
    skills: ['业余五段', ''],
    intros: ['下棋聊天两不误，新手也能赢几盘。'],
  },
  {
    id: 6,
    title: '语音陪伴',
    image: '/pictures/goods/2.svg',
    units: ['小时', '整晚'],
    regions: [],
    positions: [],
    labels: ['聊天', '唱歌', '哄睡'],
    skills: [''],
    intros: ['声音治愈，适合睡前听。', '会讲故事，也会安静地听你说。', '点歌请早，嗓子营业到十一点。'],
  },
  // Nobody plays it for hire yet.
  {
    id: 7,
    title: '永劫无间',
    image: '/pictures/goods/9.svg',
    units: ['局', '小时'],
    regions: [],
    positions: [],
    labels: ['上分'],
    skills: [],
    intros: [],
  },
];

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
