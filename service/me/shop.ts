import type { Worn } from '../people/person.ts';
import { TOP_CARD } from '../square/top-cards.ts';

/** Clients ask for a category by its position, and for the frames by their type: both are 2. */
export const categories = ['全部', '挂饰', '头像框', '徽章', '道具'];

/** The type of each kind of ware, which is also the position of its category. */
export const TYPES = { pendant: 1, avatar_frame: 2, badge: 3, top_card: 4 } satisfies Record<Kind, number>;

type Kind = keyof Worn | 'top_card';

/** Without `days` it is sold for good. */
export type Ware = { id: number; kind: Kind; title: string; body: string; image: string; price: number; days?: number };

const frame = (seed: number) => ({ kind: 'avatar_frame', image: `/pictures/frame/${seed}.svg` }) as const;
const badge = (seed: number) => ({ kind: 'badge', image: `/pictures/gift/${seed}.svg` }) as const;
const pendant = (seed: number, word: string) =>
  ({ kind: 'pendant', image: `/pictures/pendant/${seed}.svg?title=${encodeURIComponent(word)}` }) as const;

export const wares: Ware[] = [
  { ...frame(0), title: '星河入梦', body: '把月亮和星星戴在身边', price: 60, days: 7 },
  { ...frame(1), title: '奶油猫耳', body: '铃铛一响，就是你来了', price: 88, days: 30 },
  { ...frame(2), title: '冠军桂冠', body: '献给每一个打到最后的人', price: 1888 },
  { ...frame(3), title: '开黑时刻', body: '耳机戴好，今晚不掉分', price: 100, days: 30 },
  { ...frame(4), title: '春日樱语', body: '赛季会结束，花期不会', price: 268, days: 90 },
  { ...frame(5), title: '烈焰之翼', body: '连胜的火，烧得再旺一点', price: 520, days: 30 },
  { ...frame(6), title: '极地冰晶', body: '越是决胜局，越要冷静', price: 680 },
  { ...frame(7), title: '紫金龙魂', body: '典藏之作，见框如见龙', price: 12_888 },
  { ...pendant(0, '欧皇'), title: '天选欧皇', body: '好运挂在名字旁边', price: 66, days: 7 },
  { ...pendant(4, '团宠'), title: '全队团宠', body: '蓝给你，人头也给你', price: 188, days: 30 },
  { ...pendant(1, '野王'), title: '峡谷野王', body: '整片野区都是你的主场', price: 288, days: 30 },
  { ...pendant(2, '超神'), title: '一战超神', body: '高光时刻，值得一直挂着', price: 999 },
  { ...badge(7), title: '新星徽章', body: '初来乍到，已经在发光', price: 30, days: 30 },
  { ...badge(2), title: '上分火箭', body: '段位一路向上', price: 128, days: 90 },
  { ...badge(3), title: '王者徽章', body: '不必多说，看徽章就好', price: 666 },
  {
    kind: 'top_card' as const,
    image: TOP_CARD.image,
    title: TOP_CARD.name,
    body: '发帖时使用，让更多人看到',
    price: 50,
  },
].map((ware, index) => ({ id: index + 1, ...ware }));

/** For sample data, which knows that it is there. */
export const wareNamed = (title: string) => wares.find((ware) => ware.title === title)!;
