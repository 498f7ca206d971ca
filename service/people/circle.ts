import { minutesAgo } from '../frame/times.ts';
import { type People, isReadyAccount } from './people.ts';

const DAY = 24 * 60;

const FOLLOWED = `橙子味晚风 峡谷邮差 半糖主义 云端漫步 小熊软糖 孤岛电台 抹茶拿铁 追光的猫 十里春风
  蓝莓松饼 雾里看花 草丛观察员 海盐芝士 纸飞机 南极以南 松间月 元气满满 最后一颗子弹`.split(/\s+/);
const INTROS = ['周末才有空上线。', '赛事解说练习生。', '', '只玩辅助，随叫随到。', '输赢都要开心。'];

const BLOCKED = `低价代练 挂机大王 泉水指挥官 秒退专业户 广告勿扰 抢野怪的 全场最吵 甩锅冠军 皮肤批发 深夜刷屏 开局就投
  送人头的 复读机 陌生来电 加我领福利 暴躁老哥 演员本员 从不看地图 杠上开花 剧透狂魔 阴阳大师 路过踩一脚 账号回收`.split(
  /\s+/,
);

/**
 * More than a page each of follows, fans and blocked people for the ready player. Whom she follows or blocks
 * changes what every area shows her, so those are new people, who appear nowhere else.
 */
export function widenPlayersCircle(people: People) {
  const player = people.named('小满不打野');
  const admirers = people.all.filter(
    (person) => !isReadyAccount(person) && !person.follows.has(player.id) && !player.follows.has(person.id),
  );
  admirers.forEach((fan, place) => fan.follows.set(player.id, minutesAgo((30 + place) * DAY)));

  /** Each with the time it began, the earliest first. */
  const meet = (nicknames: string[], firstMobile: number, intros: string[] = []) =>
    nicknames.map((nickname, place) => {
      const { id } = people.add({
        nickname,
        mobile: String(firstMobile + place),
        intro: intros[place % intros.length] ?? '',
      });
      return [id, minutesAgo((60 - place * 2) * DAY + place * 97)] as const;
    });
  player.follows = new Map([...meet(FOLLOWED, 13_900_003_000, INTROS), ...player.follows]);
  player.blocked = new Map(meet(BLOCKED, 13_900_004_000));
}
