import { timeText } from '../frame/times.ts';
import type { Live } from '../ground.ts';
import type { World } from '../world.ts';
import { levelOf } from './experience.ts';
import { type People, talvoNumber } from './people.ts';
import type { Person } from './person.ts';

export const LONGEST_NAME = 20;

const animals = ['猴', '鸡', '狗', '猪', '鼠', '牛', '虎', '兔', '龙', '蛇', '马', '羊'];
/** Each sign with the day of the month at which it begins, from January on. */
const signs: [day: number, name: string][] = [
  [20, '水瓶座'],
  [19, '双鱼座'],
  [21, '白羊座'],
  [20, '金牛座'],
  [21, '双子座'],
  [22, '巨蟹座'],
  [23, '狮子座'],
  [23, '处女座'],
  [23, '天秤座'],
  [24, '天蝎座'],
  [23, '射手座'],
  [22, '摩羯座'],
];

function readBirthday(birthday: string, now: number) {
  const [year, month, day] = birthday.split('-').map(Number);
  if (!year || !month || !day) return {};
  const today = timeText(now);
  const isPast = today.slice(5) >= birthday.slice(5);
  const sign = day >= signs[month - 1]![0] ? month - 1 : (month + 10) % 12;
  return {
    age: Number(today.slice(0, 4)) - year - (isPast ? 0 : 1),
    constellation: signs[sign]![1],
    animals: animals[year % 12],
  };
}

/** Those who follow somebody, with the time they began to, the latest first. */
export const fansOf = (people: People, person: Person) =>
  people.all
    .flatMap((fan) => (fan.follows.has(person.id) ? [{ fan, at: fan.follows.get(person.id)! }] : []))
    .sort((one, other) => other.at - one.at);

export const isOnline = (person: Person, live: Live) => person.isAround || live.isConnected(person.id);

export const appearanceOf = ({ badges, worn: { badge, ...worn } }: Person) => ({
  ...worn,
  badges: badge ? [badge, ...badges] : badges,
});

/** Somebody as everybody may see them. */
export const publicRecord = (person: Person, { clock, people, live, companions }: World) => ({
  id: person.id,
  nickname: person.nickname,
  avatar: person.avatar,
  bg_img: person.cover,
  // A profile takes every number but 2 for a man.
  sex: person.sex || undefined,
  vip: person.vip ? 1 : 0,
  vip_lv: person.vip || '',
  lv: levelOf(person),
  talvo_id: talvoNumber(person),
  dec: person.intro,
  city: person.city,
  shengri: person.birthday,
  shengrilist: readBirthday(person.birthday, clock.now()),
  shengao: person.height,
  tizhong: person.weight,
  zhiye: person.job,
  tags: person.tags,
  voc: person.voice.url,
  vocsen: person.voice.seconds,
  guanzhu: person.follows.size,
  fansi: fansOf(people, person).length,
  zhan: person.likes,
  caifuzhi: person.wealth,
  meilizhi: person.charm,
  goods_id: companions.certifiedOf(person)[0]?.id ?? '',
  online: isOnline(person, live) ? 1 : 0,
  appearance: appearanceOf(person),
});
