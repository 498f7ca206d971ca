import { pick } from '../../art/shapes.ts';
import type { Region, Venue } from '../venues.ts';

/** The ready owner's, and those that are unlike the others. */
export const BLUE_WHALE = 7;
export const PAUSED = 2;
export const WITHOUT_PRIZES = 3;
export const WITH_BARE_PRIZE = 4;
export const CLOSED = 45;

const places: [region: string, street: string][] = [
  ['330000 浙江省 330100 杭州市 330106 西湖区', '文三路'],
  ['310000 上海市 310100 上海市 310104 徐汇区', '漕溪北路'],
  ['510000 四川省 510100 成都市 510107 武侯区', '科华北路'],
  ['440000 广东省 441900 东莞市', '南城街道鸿福路'],
  ['110000 北京市 110100 北京市 110108 海淀区', '成府路'],
  ['440000 广东省 440300 深圳市 440305 南山区', '深南大道'],
  ['420000 湖北省 420100 武汉市 420111 洪山区', '珞喻路'],
  ['430000 湖南省 430100 长沙市 430104 岳麓区', '麓山南路'],
  ['330000 浙江省 330100 杭州市 330108 滨江区', '江南大道'],
  ['440000 广东省 440100 广州市 440106 天河区', '体育西路'],
  ['320000 江苏省 320100 南京市 320102 玄武区', '珠江路'],
  ['420000 湖北省 420100 武汉市 420103 江汉区', '江汉路'],
];

const brands = '星轨 夜航 赤狐 潮汐 极昼 云顶山 蓝鲸 橘洲 青竹 长风 拾光 白塔 回声 萤火 逐浪'.split(' ');
const kinds = ['电竞馆', '网咖', '电竞空间'];
const hours = ['24小时营业', '09:00–次日02:00', '10:00–24:00'];
const tags = ['舒适环境', '电竞氛围', '独立包间', '停车便利', '组队开黑', '赛事合作'];
const intros = [
  '全场高刷屏配机械键盘，五连座随到随坐。',
  '地铁口步行三分钟，无烟区和包间都有，夜宵可以送到座位。',
  '',
  '大学城里的老店，每周五晚有水友赛，输了也有饮料。',
  '安静、干净、网速稳，一个人来也自在。',
];

const NO_PICTURES = { avatar: '', cover: '', album: [] };

const particulars = (): Record<number, Partial<Venue>> => ({
  [BLUE_WHALE]: {
    rating: 4.9,
    hours: '24小时营业',
    intro: '两层共 180 台机位，带解说席的比赛舞台常年开放。周末常驻线下赛，欢迎来战。',
    tags: ['赛事合作', '独立包间', '组队开黑'],
    cover: '/pictures/cover/14.svg',
    album: [128, 132, 137, 142, 147, 151].map((number) => `/pictures/photo/${number}.svg`),
    tournaments: [301, 308, 334],
  },
  5: { name: '极昼电竞馆 · 五道口购物中心地下一层二十四小时旗舰店', tags: [...tags] },
  6: NO_PICTURES,
  9: { avatar: '' },
  20: { ...NO_PICTURES, name: '巷子深处那家开了十八年还没换过招牌的老友记网吧', rating: 0, tags: [], phone: '' },
  [CLOSED]: { isOpen: false, regulars: 0 },
});

function regionOf(place: string): Region {
  const [province_code = '', province_name = '', city_code = '', city_name = '', ...district] = place.split(' ');
  const [district_code = '', district_name = ''] = district;
  return { province_code, province_name, city_code, city_name, district_code, district_name };
}

function venueOf(id: number): Venue {
  const [region, street] = pick(places, id - 1);
  return {
    id,
    no: `A${1000 + id}`,
    name: pick(brands, id - 1) + pick(kinds, id - 1 + Math.floor((id - 1) / brands.length)),
    isOpen: true,
    region: regionOf(region),
    street: `${street}${18 + ((id * 37) % 400)}号${1 + (id % 3)}楼`,
    rating: (42 + (id % 8)) / 10,
    hours: pick(hours, id),
    intro: pick(intros, id),
    tags: Array.from({ length: 1 + (id % 3) }, (_, index) => pick(tags, id + index * 2)),
    avatar: `/pictures/photo/${101 + id * 4}.svg`,
    cover: `/pictures/cover/${60 + id}.svg`,
    album: [`/pictures/photo/${100 + id * 4}.svg`, `/pictures/photo/${104 + id * 4}.svg`],
    phone: `400-000-${1000 + id}`,
    tournaments: [],
    regulars: (id * 17) % 60,
    ...particulars()[id],
  };
}

export function sampleVenues(): Venue[] {
  const ids = Array.from({ length: 45 }, (_, index) => index + 1);
  return [BLUE_WHALE, ...ids.filter((id) => id !== BLUE_WHALE)].map(venueOf);
}

export const ads = ['每日签到领积分', '到店抽奖赢外设', '周末线下开黑局'].map((title, index) => ({
  id: index + 1,
  image: `/pictures/banner/${index + 22}.svg?title=${encodeURIComponent(title)}`,
}));
