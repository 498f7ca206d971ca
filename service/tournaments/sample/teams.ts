import type { Party } from '../../people/person.ts';

/** Standing teams of the platform, the better known first. */
const clubNames = [
  '白鲸战队',
  '山雀电竞',
  '长河Gaming',
  '赤狐俱乐部',
  '极昼',
  '江城五虎',
  '云梯计划',
  '橘子海岸',
  '南城旧事',
  '夜航俱乐部',
  '青铜门',
  '北纬三十度',
  '海盐汽水',
  '银杏路十七号',
  '听风者',
  '破晓青训',
  '星港电竞',
  '木星引力',
  '第七频道',
  '竹林',
  '锦鲤军团',
  '雪线以上',
  '老街坊电竞',
  '零点先锋',
  '潮汐',
  '大风车',
  '一粒光俱乐部',
  '沙丘旅人',
  '万家灯火',
  '热干面战队',
  '从城南骑车到城北只为赶上最后一局的我们',
  '蓝莓闪电',
  '晚自习之后',
  '山城号子',
  '浪里白条',
  '半块橡皮',
  '梧桐树下',
  '候鸟计划',
  '铁皮青蛙',
  '满分作文',
];

/** What friends call themselves for one weekend. */
const weekendNames = [
  '下回一定行',
  '队友都对',
  '稳住能赢',
  '五个臭皮匠',
  '别投再打打',
  '外卖到了先停',
  '我们真的在练',
  '中路有人吗',
  '妈我马上下线',
  '键盘坏了队',
  '输了请奶茶',
  '指挥今天请假',
  '辅助最辛苦',
  '野区失踪人口',
  '高地守夜人',
  '对不起手滑了',
];

const heads = [
  '晚风',
  '海盐',
  '松果',
  '云雀',
  '木鱼',
  '极光',
  '乌龙',
  '银杏',
  '阿柴',
  '豆沙',
  '雪松',
  '薄荷',
  '山竹',
  '白昼',
  '折耳',
  '北斗',
  '麦芽',
  '小鹿',
  '青柠',
  '石榴',
];
const tails = ['', '不迟到', 'Zz', '同学', '在路上', '打野中', '本人', '爱喝汤', '来了', '慢慢跑', 'Pro', '没睡醒'];

/** Players without an account that anybody could sign in with. There are as many as somebody asks for. */
export function player(index: number): Party {
  const round = Math.floor(index / heads.length);
  const again = Math.floor(round / tails.length);
  const number = again ? 10 + ((again * 13 + index * 37) % 90) : '';
  return {
    id: 70_001 + index,
    nickname: heads[index % heads.length]! + tails[(round + index * 5) % tails.length] + number,
    avatar: index % 13 === 7 ? '' : `/pictures/avatar/${index + 200}.svg`,
  };
}

const PLAYERS = 7;

const squad = (name: string, index: number) => ({
  id: 3001 + index,
  name,
  avatar: index % 11 === 8 ? '' : `/pictures/avatar/${index * 3 + 61}.svg`,
  players: Array.from({ length: PLAYERS }, (_, place) => player(index * PLAYERS + place)),
});

export const clubs = clubNames.map(squad);
export const weekendTeams = weekendNames.map((name, index) => squad(name, clubs.length + index));
