import type { Person } from '../people/people.ts';

export type Gift = { id: number; title: string; image: string; price: number; nobility: number };

const nobles = ['', '骑士', '男爵', '子爵', '伯爵', '侯爵', '公爵', '国王', '帝皇'];

const gift = (id: number, title: string, look: number, price: number, nobility = 0): Gift => ({
  id,
  title,
  image: `/pictures/gift/${look}.svg`,
  price,
  nobility,
});

export const giftCategories = [
  {
    id: 1,
    name: '热门',
    gifts: [
      gift(1, '玫瑰', 0, 1),
      gift(2, '比心', 1, 10),
      gift(3, '生日蛋糕', 5, 52),
      gift(4, '荣耀奖杯', 6, 188),
      gift(5, '璀璨钻石', 4, 520),
      gift(6, '冲天火箭', 2, 1314),
      gift(7, '加冕时刻', 3, 5200),
    ],
  },
  {
    id: 2,
    name: '贵族',
    gifts: [gift(21, '骑士之心', 1, 99, 1), gift(22, '伯爵冠冕', 3, 999, 4), gift(23, '帝皇巨钻', 4, 9999, 8)],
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
  svga: '',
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

export type GiftBox = {
  /** How many of each gift. */
  received: Map<number, number>;
  bag: Map<number, number>;
  withdrawals: Withdrawal[];
  /** All that was ever received, in coins. */
  income: number;
};

/** What people got, how often, and what they made of it. */
export function createGiftBoxes() {
  const boxes = new Map<Person, GiftBox>();
  return (person: Person): GiftBox => {
    const box = boxes.get(person) ?? { received: new Map(), bag: new Map(), withdrawals: [], income: 0 };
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
