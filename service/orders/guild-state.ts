import type { Ground } from '../ground.ts';
import { isReadyAccount } from '../people/people.ts';
import { createGuilds } from './guilds.ts';

const TITLES = `星河电竞 深夜食堂 峡谷同盟 白鲸之家 不眠俱乐部 橘子汽水 逆风翻盘 云端小队 山海之间 拾光公会 月亮邮局
  全员上分 好好说话 薄荷电台 长河联盟 周末开黑团 极光陪练 小满茶馆 北极星 稳稳的幸福 风起公会 青柠工作室
  一个名字很长很长但是大家都很温柔的公会 暖阳社 百战学院 猫尾巴 赤狐战术研究所 晚安频道 同城桌游局 新手村 追光者 南风阁 满分陪伴`.split(
  /\s+/,
);

const INTROS = [
  '技术陪为主，每周有复盘课，新人有人带。',
  '不卷时长，只看口碑。欢迎声音好听、脾气也好的你。',
  '多款游戏都有固定车队，订单稳定，结算透明。入会后由资深陪陪带教两周，帮你整理介绍、定价和接单习惯。',
  '小而温暖的公会，晚上八点后最热闹。',
];

/** For the guilds that the other sample people don't suffice to found. */
const FURTHER_FOUNDERS = ['追光的阿澈', '南风阁主', '满分小助手'];

export function guildState(ground: Ground) {
  const { people } = ground;
  const guilds = createGuilds(ground);
  const crowd = people.all.filter((person) => !isReadyAccount(person));
  const further = FURTHER_FOUNDERS.map((nickname, place) => people.add({ nickname, mobile: `1390000200${place}` }));

  const own = guilds.add(people.named('云川'), '云川陪练社', '耐心教学，不催不吼。带你从青铜走到王者。');
  crowd.slice(0, 25).forEach((person, place) => guilds.enrol(own, person, place < 12));
  [...crowd, ...further].forEach((founder, place) => {
    guilds.add(founder, TITLES[place % TITLES.length]!, INTROS[place % INTROS.length]!);
  });
  return { guilds };
}
