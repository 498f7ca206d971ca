import { type EffectName, effectAddress } from '../art/effects.ts';
import type { Person } from '../people/person.ts';
import { toCents } from '../people/wallet.ts';

export type Gift = { id: number; title: string; image: string; price: number; nobility: number; svga: string };

const nobles = ['', '骑士', '男爵', '子爵', '伯爵', '侯爵', '公爵', '国王', '帝皇'];

const gift = (id: number, title: string, look: number, price: number, nobility = 0): Gift => ({
  id,
  title,
  image: `/pictures/gift/${look}.svg`,
  price,
  nobility,
  svga: '',
});

const withEffect = (name: EffectName, plain: Gift): Gift => ({ ...plain, svga: effectAddress(name) });

export const giftCategories = [
  {
    id: 1,
    name: '热门',
    gifts: [
      gift(1, '玫瑰', 0, 1),
      gift(2, '比心', 1, 10),
      gift(3, '生日蛋糕', 5, 52),
      gift(4, '荣耀奖杯', 6, 188),
      withEffect('diamond', gift(5, '璀璨钻石', 4, 520)),
      withEffect('rocket', gift(6, '冲天火箭', 2, 1314)),
      withEffect('crown', gift(7, '加冕时刻', 3, 5200)),
      gift(8, "Let's Go", 10, 66),
      gift(9, '小星星', 7, 2),
      gift(10, '告白气球', 11, 20),
      gift(11, '惊喜礼盒', 15, 99),
    ],
  },
  {
    id: 3,
    name: '心意',
    gifts: [
      gift(12, '棒棒糖', 9, 3),
      gift(13, '幸运草', 14, 6),
      gift(14, '甜筒', 12, 9),
      gift(15, '珍珠奶茶', 8, 18),
      gift(16, '加个鸡腿', 13, 28),
      gift(17, '晚安月亮', 17, 88),
      gift(18, '星光戒指', 16, 999),
      gift(19, '极速跑车', 18, 1888),
      gift(20, '梦幻城堡', 19, 3344),
    ],
  },
  {
    id: 2,
    name: '贵族',
    gifts: [
      gift(21, '骑士之心', 1, 99, 1),
      gift(22, '伯爵冠冕', 3, 999, 4),
      gift(24, '公爵庄园', 19, 5999, 6),
      gift(23, '帝皇巨钻', 4, 9999, 8),
    ],
  },
];

export const findGift = (id: number) =>
  giftCategories.flatMap(({ gifts }) => gifts).find((found) => found.id === id) ?? null;

/** Nobody is noble here yet. */
export const isUnlocked = ({ nobility }: Gift) => nobility === 0;

export const giftRecord = (item: Gift) => ({
  id: item.id,
  title: item.title,
  image: item.image,
  money: item.price,
  type: 0,
  svga: item.svga,
  nobility_min_level: item.nobility,
  nobility_name: nobles[item.nobility],
  unlocked: isUnlocked(item) ? 1 : 0,
  can_send: isUnlocked(item) ? 1 : 0,
});

export const giftRecords = () =>
  giftCategories.map(({ id, name, gifts }) => ({ id, name, data: gifts.map(giftRecord) }));

export type Withdrawal = {
  id: number;
  amount: number;
  /** 1 bank, 2 WeChat, 3 and 4 codes to scan. */
  way: number;
  from: string;
  /** 0 under review, 1 paid, 2 refused, 3 to be confirmed. */
  status: 0 | 1 | 2 | 3;
  remark: string;
  at: number;
};

/** Where a gift was given. */
export type GiftScene = 'chat' | 'voice_room';

export type Receipt = { from: Person; gift: Gift; count: number; scene: GiftScene; at: number };

/** One line of somebody's coin log; a deduction is negative. */
export type Earning = {
  kind: 'gift' | 'order' | 'invitation' | 'correction';
  amount: number;
  description: string;
  from?: Person;
  receipt?: Receipt;
  at: number;
};

export type GiftBox = {
  /** How many of each gift. */
  received: Map<number, number>;
  bag: Map<number, number>;
  withdrawals: Withdrawal[];
  /** All that was ever earned, in coins, and its log in the order of booking. */
  income: number;
  earnings: Earning[];
};

/** The category that the bag is listed as. */
export const BAG = 666;

export const bagRecords = ({ bag }: GiftBox) =>
  [...bag]
    .filter(([, count]) => count > 0)
    .map(([id, count]) => ({ ...giftRecord(findGift(id)!), money: 0, type: BAG, num: count }));

export const sumOf = ({ withdrawals }: GiftBox, ...states: number[]) =>
  withdrawals.filter(({ status }) => states.includes(status)).reduce((sum, { amount }) => sum + amount, 0);

/** What can be withdrawn. */
export const freeIn = (box: GiftBox) => toCents(box.income - sumOf(box, 0, 1, 3));

/** What people got, how often, and what they made of it. */
export function createGiftBoxes() {
  const boxes = new Map<Person, GiftBox>();
  return (person: Person): GiftBox => {
    const box = boxes.get(person) ?? { received: new Map(), bag: new Map(), withdrawals: [], income: 0, earnings: [] };
    boxes.set(person, box);
    return box;
  };
}

export const receivedGifts = ({ received }: GiftBox) =>
  [...received].map(([id, count]) => {
    const { title, image } = findGift(id)!;
    return { id, gift_id: id, title, gift_img: image, gift_num: count };
  });

export const add = (counts: Map<number, number>, id: number, count: number) =>
  counts.set(id, (counts.get(id) ?? 0) + count);
