export const games = [
  { id: 1, title: '王者荣耀', image: '/pictures/goods/15.svg', labels: ['上分', '教学', '娱乐局', '五排车队'] },
  { id: 2, title: '英雄联盟', image: '/pictures/goods/7.svg', labels: ['上分', '教学', '大乱斗'] },
  { id: 3, title: '无畏契约', image: '/pictures/goods/12.svg', labels: ['上分', '枪法指导', '娱乐局'] },
  { id: 4, title: '和平精英', image: '/pictures/goods/10.svg', labels: ['吃鸡车队', '刚枪', '娱乐局'] },
  { id: 5, title: '棋牌桌游', image: '/pictures/goods/5.svg', labels: ['教学', '娱乐局'] },
  { id: 6, title: '语音陪伴', image: '/pictures/goods/2.svg', labels: ['聊天', '唱歌', '哄睡'] },
];

export type Offer = {
  mobile: string;
  /** The id of the game. */
  game: number;
  skill: string;
  intro: string;
  /** Diamonds for one unit. */
  price: number;
  unit: string;
  labels: string[];
  rating: number;
  orders: number;
  isPaused?: boolean;
};

const star = '13800000002';

const intros = [
  '赢了开心，输了复盘，绝不甩锅。',
  '国服印记，打野节奏清楚。',
  '耐心教学，一局一总结。',
  '声音治愈，适合晚上一起玩。',
  '刚枪选手，落地先清一队。',
  '会指挥，会安慰，也会背锅。',
  '新人价，先试一局再决定。',
];
const skills = ['国服', '王者五十星', '超凡大师', '钻石', '战神', '荣耀黄金', ''];
const units = ['局', '局', '小时', '局', '局', '小时'];

/** The star of the ready accounts, then everyone else with one game, some with two. */
export const offers: Offer[] = [
  { mobile: star, game: 1, skill: '国服打野', intro: '国服打野，耐心教学，不催不吼。', price: 30, unit: '局', labels: ['上分', '教学'], rating: 4.96, orders: 1286 },
  { mobile: star, game: 2, skill: '超凡大师', intro: '中野双修，带你看懂地图。', price: 45, unit: '局', labels: ['上分', '教学'], rating: 4.9, orders: 402 },
  { mobile: star, game: 6, skill: '', intro: '聊聊天，唱唱歌。', price: 60, unit: '小时', labels: ['聊天', '唱歌'], rating: 5, orders: 77, isPaused: true },
  ...Array.from({ length: 34 }, (_, index): Offer => {
    const game = games[(index * 5 + 3) % games.length]!;
    return {
      mobile: `1390000${1000 + ((index * 7) % 27)}`,
      game: game.id,
      skill: skills[index % skills.length]!,
      intro: intros[(index * 2) % intros.length]!,
      price: 12 + ((index * 11) % 60),
      unit: units[game.id - 1]!,
      labels: [game.labels[index % game.labels.length]!, game.labels[(index + 1) % game.labels.length]!],
      // A newcomer has no rating yet.
      rating: index % 9 ? Number((4.2 + ((index * 7) % 8) / 10).toFixed(1)) : 0,
      orders: index % 9 ? (index * 53) % 700 : 0,
    };
  }),
];
