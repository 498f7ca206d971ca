import { randomUUID } from 'node:crypto';

export type Settings = {
  is_renzheng: 0 | 1;
  is_tuisong: 0 | 1;
  is_see_follow: 0 | 1;
  is_see_fans: 0 | 1;
  is_qsn: 0 | 1;
};

export type Person = {
  id: number;
  mobile: string;
  password: string;
  nickname: string;
  avatar: string;
  /** 1 male, 2 female. */
  sex: 1 | 2;
  lv: number;
  intro: string;
  city: string;
  /** Diamonds. */
  money: number;
  /** A companion's service, 0 for everybody else. */
  goodsId: number;
  /** The venue that an owner runs. */
  netbarNo: string;
  settings: Settings;
  /** Whom this person follows, and whom they don't want to hear of. */
  follows: Set<number>;
  blocked: Set<number>;
};

type Sketch = Partial<Omit<Person, 'settings'>> & { mobile: string; nickname: string; settings?: Partial<Settings> };

/** The ready accounts that the start prints; every password is the same. */
export const PASSWORD = 'talvo123';
const ready: (Sketch & { role: string })[] = [
  { role: '玩家', mobile: '13800000001', nickname: '小满不打野', lv: 23, money: 8888, city: '杭州', sex: 2, intro: '上分随缘，赛事必看。' },
  { role: '电竞师', mobile: '13800000002', nickname: '云川', lv: 47, money: 3260, city: '成都', sex: 1, intro: '国服打野，耐心教学，不催不吼。', goodsId: 101 },
  { role: '网吧主', mobile: '13800000003', nickname: '蓝鲸电竞馆', lv: 35, money: 12000, city: '武汉', sex: 1, intro: '周末常驻线下赛，欢迎来战。', netbarNo: 'A1007' },
  { role: '青少年模式', mobile: '13800000004', nickname: '阿洛', lv: 6, money: 120, city: '南京', sex: 1, intro: '作业写完再来一局。', settings: { is_qsn: 1 } },
];

const others = [
  '柚子汽水', '北岛来信', '星野', '拾光', '沈知夏', '一颗薄荷糖', '老陈不老', '鹿鸣', '青柠', '南风知我意',
  '夜航船', '三分糖', '林深', '阿布布', '白桃乌龙', '江晚吟', '满船星河', '小宇宙爆发', '拉满弓', '听雨',
  '橘子海', '风起时', '不吃香菜', '慢半拍', '晴天娃娃', '唐宋', '九月', '豆包酱', '山海', '夏至未至',
];

export type People = ReturnType<typeof createPeople>;

/** Everybody the service knows, with their balances, and who is signed in. */
export function createPeople() {
  const all: Person[] = [];
  const tokens = new Map<string, Person>();

  function add({ settings, ...sketch }: Sketch): Person {
    const id = 10001 + all.length;
    const person: Person = {
      id,
      password: PASSWORD,
      avatar: `/pictures/avatar/${id}.svg`,
      sex: id % 2 ? 1 : 2,
      lv: 1,
      intro: '',
      city: '',
      money: 0,
      goodsId: 0,
      netbarNo: '',
      follows: new Set(),
      blocked: new Set(),
      settings: { is_renzheng: 0, is_tuisong: 1, is_see_follow: 0, is_see_fans: 0, is_qsn: 0, ...settings },
      ...sketch,
    };
    all.push(person);
    return person;
  }

  for (const { role: _, ...sketch } of ready) add(sketch);
  others.forEach((nickname, index) =>
    add({ mobile: `1390000${1000 + index}`, nickname, lv: 3 + ((index * 7) % 60), money: 500, city: '上海' }),
  );

  return {
    all,
    add,
    byId: (id: number) => all.find((person) => person.id === id) ?? null,
    byMobile: (mobile: string) => all.find((person) => person.mobile === mobile) ?? null,
    byToken: (token: string) => tokens.get(token) ?? null,
    signIn: (person: Person) => {
      const token = randomUUID();
      tokens.set(token, person);
      return token;
    },
  };
}

export const readyAccounts = ready.map(({ role, mobile }) => ({ role, mobile }));
