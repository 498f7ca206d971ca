import { minutesAgo } from '../../frame/times.ts';
import type { Person, Settings } from '../person.ts';

export type Sketch = Partial<Omit<Person, 'id' | 'settings' | 'experience'>> & {
  mobile: string;
  nickname: string;
  lv?: number;
  settings?: Partial<Settings>;
};

export const ready: (Sketch & { role: string })[] = [
  {
    role: '玩家',
    mobile: '13800000001',
    nickname: '小满不打野',
    sex: 2,
    lv: 23,
    money: 8888,
    city: '杭州',
    intro: '上分随缘，赛事必看。',
    birthday: '2001-05-21',
    height: '165',
    job: '插画师',
    tags: ['温柔', '爱看比赛'],
    cover: '/pictures/cover/3.svg',
    vip: 2,
    likes: 326,
    wealth: 5120,
    settings: { is_renzheng: 1 },
  },
  {
    role: '电竞师',
    mobile: '13800000002',
    nickname: '云川',
    sex: 1,
    lv: 47,
    money: 3260,
    city: '成都',
    intro: '国服打野，耐心教学，不催不吼。每晚八点到十二点在线，周末全天。',
    birthday: '1999-11-08',
    height: '181',
    weight: '70',
    job: '职业电竞师',
    tags: ['国服', '耐心', '声音好听', '教学'],
    cover: '/pictures/cover/7.svg',
    badges: ['金牌大神'],
    likes: 2047,
    wealth: 960,
    settings: { is_renzheng: 1 },
  },
  {
    role: '网吧主',
    mobile: '13800000003',
    nickname: '蓝鲸电竞馆',
    sex: 1,
    lv: 35,
    money: 12_000,
    city: '武汉',
    intro: '周末常驻线下赛，欢迎来战。',
    cover: '/pictures/cover/14.svg',
    netbarNo: 'A1007',
    likes: 512,
    wealth: 8200,
    settings: { is_renzheng: 1 },
  },
  {
    role: '青少年模式',
    mobile: '13800000004',
    nickname: '阿洛',
    sex: 1,
    lv: 6,
    money: 120,
    city: '南京',
    intro: '作业写完再来一局。',
    birthday: '2011-09-01',
    teenPassword: '1234',
    settings: { is_qsn: 1 },
  },
];

const cities = ['上海', '广州', '长沙', '北京', '深圳', '苏州', '厦门', '青岛'];
const jobs = ['学生', '设计师', '', '主播', '程序员', '', '护士', '咖啡师'];
const traits = ['幽默', '耐心', '声音好听', '技术流', '话痨', '夜猫子', '佛系', '指挥'];

const about: [nickname: string, sex: 1 | 2, intro: string][] = [
  ['柚子汽水', 2, '辅助混子，会喊加油。'],
  ['北岛来信', 1, '单排到凌晨的人，梦里都在对线。'],
  ['星野', 2, '声控请进，唱歌也会一点。'],
  ['拾光', 1, '十年老玩家，只讲思路不甩锅。'],
  ['沈知夏', 2, '夏天适合开黑和西瓜。'],
  ['一颗薄荷糖', 2, ''],
  ['老陈不老', 1, '三十五岁，手速还在。'],
  ['鹿鸣', 1, '狙击位，能一枪解决的不开第二枪。'],
  ['青柠', 2, '新手也带，慢慢来，输了算我的。'],
  ['南风知我意', 2, '白天上班，晚上上分。喜欢会沟通的队友，不喜欢挂机和骂人的，遇到了我会直接退队。'],
  ['夜航船', 1, '只在深夜出没。'],
  ['三分糖', 2, '奶茶三分糖，操作七分稳。'],
  ['林深', 1, '前青训队员，现在专心教学。'],
  ['阿布布', 2, '笑点很低，打游戏容易笑场。'],
  ['白桃乌龙', 2, ''],
  ['江晚吟', 2, '会弹琴的中单。'],
  ['满船星河', 1, '落地成盒研究所所长。'],
  ['小宇宙爆发', 1, '逆风局爱好者。'],
  ['拉满弓', 1, '射手一生要强。'],
  ['听雨', 2, '慢热，熟了话多。'],
  ['橘子海', 2, '海边长大，擅长划水。'],
  ['风起时', 1, '指挥位，喜欢听得进话的队友。'],
  ['不吃香菜', 1, '什么都玩一点，什么都不精。'],
  ['慢半拍的长颈鹿先生今天也在努力上分', 1, '名字很长，技能很短。'],
  ['晴天娃娃', 2, '天气好的时候手感也好。'],
  ['唐宋', 1, '棋类游戏重度用户。'],
  ['九月', 2, ''],
  ['豆包酱', 2, '吃饱了才有力气开团。'],
  ['山海', 1, '佛系钓鱼，偶尔上号。'],
  ['夏至未至', 2, '在等一个会辅助的射手。'],
];

const twoDigits = (number: number) => String(number).padStart(2, '0');

/** A few have no picture, as in life. */
const withoutAvatar = new Set([5, 26]);

export const others: Sketch[] = about.map(([nickname, sex, intro], index) => ({
  mobile: `1390000${1000 + index}`,
  nickname,
  sex,
  intro,
  lv: 3 + ((index * 7) % 60),
  money: 500,
  city: cities[index % cities.length],
  birthday: `${1994 + (index % 11)}-${twoDigits((index % 12) + 1)}-${twoDigits(((index * 5) % 28) + 1)}`,
  job: jobs[index % jobs.length],
  tags: [traits[index % traits.length]!, traits[(index * 3 + 1) % traits.length]!],
  cover: index % 4 ? `/pictures/cover/${index + 20}.svg` : '',
  vip: index % 5 ? 0 : 1 + (index % 3),
  likes: (index * 137) % 900,
  isAround: index % 3 !== 1,
  wealth: (index * 731) % 6000,
  settings: { is_renzheng: 1 },
  ...(withoutAvatar.has(index) && { avatar: '' }),
}));

export function befriend(all: Person[]) {
  all.forEach((person, index) => {
    for (let step = 1; step <= 5 + (index % 9); step += 1) {
      const other = all[(index * 3 + step * step) % all.length]!;
      if (other !== person) person.follows.set(other.id, minutesAgo(40 + index * 35 + step * 800));
    }
  });
}
