import { pick } from '../../art/shapes.ts';
import { minutesAgo } from '../../frame/times.ts';
import type { People } from '../../people/people.ts';
import type { Lottery, Pool } from '../lottery.ts';
import type { Points } from '../points.ts';
import type { Venue, Venues } from '../venues.ts';
import { BLUE_WHALE, PAUSED, WITHOUT_PRIZES, WITH_BARE_PRIZE } from './venues.ts';

const prizes: [name: string, picture: string, content: string, chance: number, stock: number][] = [
  ['网费 1 小时', 'gift/2', '大厅任意机位', 3500, 500],
  ['现磨咖啡', 'goods/5', '中杯，冷热可选', 2500, 300],
  ['夜宵小蛋糕', 'gift/5', '吧台自选一份', 1500, 200],
  ['五人包间 2 小时体验券', 'gift/3', '需提前一天预约，节假日通用', 600, 40],
  ['战队纪念 T 恤', 'goods/4', '尺码到店自选', 300, 25],
  ['电竞鼠标', 'goods/0', '轻量化无线款', 100, 8],
  ['游戏耳机', 'goods/2', '头戴式，带麦克风', 50, 0],
  ['机械键盘', 'goods/1', '87 键，轴体可选', 1, 1],
];

function poolOf({ id }: Venue): Pool {
  const size = id === BLUE_WHALE ? prizes.length : 3 + (id % 4);
  return {
    version: 1,
    isPaused: id === PAUSED,
    prizes: prizes.slice(0, size).map(([name, picture, content, chance, stock], index) => ({
      id: id * 100 + index + 1,
      name,
      image: id === WITH_BARE_PRIZE && index === 1 ? '' : `/pictures/${picture}.svg`,
      content,
      conditions: '限本人到店领取，不兑换现金',
      chance,
      stock,
    })),
  };
}

export const samplePools = (venues: Venue[]) =>
  new Map(venues.filter(({ id }) => id !== WITHOUT_PRIZES).map((venue) => [venue, poolOf(venue)]));

const hoursAgo = (hours: number) => minutesAgo(hours * 60);

type Stage = { people: People; venues: Venues; points: Points; lottery: Lottery };

/** The ready player is a regular of the ready owner's: two days into a round, 200 points, 45 draws in two weeks. */
export function playHistory({ people, venues, points, lottery }: Stage) {
  const player = people.named('小满不打野');
  const venue = venues.find(BLUE_WHALE);
  points.grant(player, venue, 100, hoursAgo(24 * 20));
  points.note(player, venue, 1, hoursAgo(48));
  points.note(player, venue, 2, hoursAgo(24));

  const likely = lottery.poolOf(venue).prizes.slice(0, 5);
  for (let back = 44; back >= 0; back -= 1) {
    const prize = back % 4 === 1 ? null : pick(likely, back * 2);
    const draw = lottery.note(player, venue, prize, hoursAgo(3 + back * 7.3));
    if (prize && back % 3 === 2) draw.redeemedAt = draw.at + 1800;
  }
}
