import type { Project } from '../tournaments.ts';
import { weekday } from './times.ts';

type ProjectPlan = Pick<Project, 'game' | 'kind'> &
  Partial<Omit<Project, 'entries'>> & {
    /** How many take part so far. */
    entries: number;
  };

export type Plan = {
  name: string;
  brief: string;
  by: string;
  /** Days from today: signup from, to; matches from, to. */
  days: [number, number, number, number];
  projects: ProjectPlan[];
  isHot?: boolean;
  undertaker?: string;
  /** Nothing for those that are held online. */
  venue?: string;
  phone?: string;
  photos?: number;
  withoutPicture?: boolean;
};

const project =
  (kind: Project['kind']) =>
  (game: number, entries: number, more: Partial<ProjectPlan> = {}): ProjectPlan => ({
    kind,
    game,
    entries,
    ...more,
  });
const solo = project('solo');
const friends = project('friends');
const squads = project('squad');

const KINGS = 1;
const LEAGUE = 2;
const SHOOTER = 3;
const PEACE = 4;
const BOARD = 5;

const BLUE_WHALE = '武汉 · 蓝鲸电竞馆';

const SATURDAY = 6;
/** The next one whose signup, which ends the evening before, is still open tomorrow. */
const saturday = 2 + ((SATURDAY - weekday - 2 + 7) % 7);

/** Ids come from the places here: a new tournament goes to the end, and a new project to the end of its own. */
export const plans: Plan[] = [
  {
    name: '蓝鲸杯城市联赛 · 武汉站',
    brief: '三十一支战队，八个小组，一座城市的冠军。',
    by: '蓝鲸电竞馆、江城电竞爱好者协会',
    undertaker: '蓝鲸电竞馆赛事组；白鲸俱乐部',
    venue: BLUE_WHALE,
    phone: '400-000-0107',
    isHot: true,
    days: [-32, -9, -6, 5],
    photos: 45,
    projects: [
      squads(KINGS, 31, { limit: 32, fee: 60, prize: 30_000 }),
      solo(KINGS, 25, { name: '王者荣耀 1v1 单挑赛', limit: 64, fee: 10, prize: 3000 }),
      friends(PEACE, 14, { limit: 25, prize: 6000 }),
    ],
  },
  {
    name: '星火全民电竞节',
    brief: '一个人也好，一支队也好，总有一个项目等你上场。',
    by: '星火电竞联盟',
    undertaker: '星火赛事运营中心',
    phone: '400-000-0126',
    isHot: true,
    days: [-6, 9, 12, 16],
    projects: [
      squads(KINGS, 22, { limit: 64, fee: 50, prize: 20_000 }),
      friends(LEAGUE, 11, { limit: 32, fee: 30, prize: 8000 }),
      squads(SHOOTER, 9, {
        name: '无畏契约 战队自由编组赛',
        fee: 12,
        feeIsPerPerson: true,
        prize: 12_000,
        place: 'both',
      }),
      solo(KINGS, 1206, { name: '王者荣耀 万人单挑海选', fee: 5, prize: 10_000 }),
      solo(BOARD, 48, { name: '五子棋 友谊赛', limit: 128 }),
      squads(PEACE, 16, { name: '和平精英 战队积分赛', limit: 16, fee: 40, prize: 6000, isLocked: true }),
    ],
  },
  {
    name: '周末水友赛 · 第 38 期',
    brief: '周六晚七点开赛，三局两胜，输了也有人请奶茶。',
    by: '小满不打野',
    isHot: true,
    days: [-3, saturday - 1, saturday, saturday + 1],
    projects: [friends(KINGS, 13, { limit: 16, fee: 30, prize: 800 }), solo(KINGS, 26, { limit: 64, fee: 5 })],
  },
  {
    name: '高校电竞新生杯',
    brief: '军训练队列，这里练走位。',
    by: '高校电竞社团联合会',
    isHot: true,
    days: [-10, 5, 8, 15],
    projects: [
      friends(KINGS, 16, { limit: 48, prize: 10_000 }),
      friends(LEAGUE, 12, { limit: 32, prize: 10_000 }),
      solo(KINGS, 52, { limit: 128, prize: 2000 }),
    ],
  },
  {
    name: '第十二届“江湖再见不如线上再见”老玩家怀旧友谊邀请赛暨全国线上总决赛',
    brief: '当年一起通宵的人，现在还凑得齐五个吗？凑不齐也没关系，现场帮你组队，赛后还有老照片展和线上茶话会。',
    by: '十年老友赛事委员会，江湖茶馆，老街坊电竞俱乐部，南城旧事读书与电子竞技互助小组',
    days: [-8, 12, 15, 17],
    projects: [
      friends(LEAGUE, 15, { name: '英雄联盟 三十岁以上老友组五人团队怀旧版本淘汰赛', limit: 32, fee: 20, prize: 5000 }),
      solo(BOARD, 17, { name: '五子棋 叙旧赛', limit: 64 }),
    ],
  },
  {
    name: '她力量 · 无畏契约女子公开赛',
    brief: '枪法没有性别，掌声留给赢家。',
    by: '星港电竞',
    isHot: true,
    days: [-4, 10, 13, 15],
    projects: [squads(SHOOTER, 12, { limit: 32, fee: 40, prize: 15_000 })],
  },
  {
    name: '落地成盒杯 · 和平精英四排赛',
    brief: '专为第一圈就出局的你准备，前十名出局者也有奖。',
    by: '满船星河',
    days: [-2, 6, 7, 8],
    projects: [friends(PEACE, 9, { limit: 25, fee: 8, prize: 600 }), solo(PEACE, 38, { limit: 100, fee: 2 })],
  },
  {
    name: '蓝鲸馆周中擂台赛',
    brief: '每周三晚，赢一局就守擂，守满五局送一个月畅玩卡。',
    by: '蓝鲸电竞馆',
    venue: BLUE_WHALE,
    phone: '400-000-0107',
    days: [-1, 4, 5, 6],
    projects: [solo(SHOOTER, 18, { name: '无畏契约 1v1 擂台', limit: 32 })],
  },
  {
    name: '午夜场 · 夜猫子五排赛',
    brief: '零点开赛，日出颁奖，早餐我们请。',
    by: '夜航俱乐部',
    days: [-5, 3, 5, 7],
    projects: [friends(KINGS, 10, { limit: 24, fee: 15, prize: 1500 }), solo(KINGS, 21, { limit: 64, fee: 3 })],
  },
  {
    name: '骑手争霸赛',
    brief: '',
    by: '城市骑手之家',
    isHot: true,
    days: [-7, 8, 11, 12],
    projects: [solo(KINGS, 87, { limit: 256, prize: 8000 }), friends(PEACE, 13, { limit: 25, prize: 8000 })],
  },
  {
    name: '爸妈也开黑 · 家庭双人赛',
    brief: '带上爸妈组队，年龄差越大，起始分越高。',
    by: '一粒光俱乐部',
    days: [-3, 14, 20, 21],
    withoutPicture: true,
    projects: [
      friends(KINGS, 7, { name: '王者荣耀 家庭双人组', teamSize: 2, limit: 64, prize: 2000 }),
      solo(BOARD, 12, { name: '五子棋 长辈组', limit: 32 }),
    ],
  },
  {
    name: '程序员 Bug 杯',
    brief: '允许带键盘，不允许带需求。',
    by: '半块橡皮',
    days: [-9, 7, 9, 10],
    projects: [
      friends(LEAGUE, 14, { limit: 16, fee: 24, prize: 4096 }),
      solo(BOARD, 31, { name: '五子棋 快棋赛', limit: 64, fee: 16 }),
    ],
  },
  {
    name: '长沙夜宵杯',
    brief: '冠军的奖品是一整年的夜宵，评委是老板本人。',
    by: '三分糖、长沙同城开黑',
    venue: '长沙 · 橘洲青年活动中心',
    days: [-2, 11, 13, 14],
    projects: [friends(KINGS, 8, { limit: 16, fee: 20, prize: 3650 }), solo(KINGS, 17, { limit: 64, fee: 4 })],
  },
  {
    name: '北辰全国大师赛 · 海选',
    brief: '从这里打到总决赛，只需要赢十一场。',
    by: '北辰赛事',
    undertaker: '北辰赛事运营部、木星引力',
    phone: '400-000-0311',
    isHot: true,
    days: [-12, 16, 20, 45],
    projects: [
      squads(KINGS, 40, { limit: 256, fee: 100, prize: 200_000 }),
      squads(LEAGUE, 34, { limit: 256, fee: 100, prize: 200_000 }),
      squads(SHOOTER, 28, { limit: 128, fee: 100, prize: 100_000 }),
    ],
  },
  {
    name: '新手不慌 · 青铜白银专场',
    brief: '黄金以上请坐观众席。',
    by: '青柠',
    days: [-1, 13, 15, 16],
    projects: [solo(KINGS, 64, { limit: 128, fee: 8 })],
  },
  {
    name: '王者荣耀周赛季前赛',
    brief: '报名与比赛同时进行，随到随打，按积分排名。',
    by: '云梯计划',
    isHot: true,
    days: [-4, 20, -3, 24],
    projects: [solo(KINGS, 142, { prize: 3000 }), friends(KINGS, 12, { fee: 10, prize: 5000 })],
  },
  {
    name: '山城火锅杯',
    brief: '微辣组、中辣组、特辣组，输的队伍负责烫毛肚。',
    by: '山城号子',
    undertaker: '山城电竞文化工作室',
    venue: '重庆 · 洪崖青年空间',
    isHot: true,
    days: [-25, -6, -3, 3],
    photos: 14,
    projects: [squads(LEAGUE, 16, { limit: 16, fee: 50, prize: 10_000 })],
  },
  {
    name: '极昼挑战赛 S6',
    brief: '连打七天，每天一个淘汰名额。',
    by: '极昼',
    days: [-20, -5, -2, 5],
    photos: 6,
    projects: [squads(SHOOTER, 24, { limit: 24, fee: 35, prize: 18_000 })],
  },
  {
    name: '五子棋网络公开赛',
    brief: '先手无禁手，后手有勇气。',
    by: '唐宋、棋牌研究所',
    days: [-18, -4, -2, 2],
    projects: [solo(BOARD, 56, { name: '五子棋 公开组', limit: 64, fee: 6, prize: 1200 })],
  },
  {
    name: '打工人下班赛',
    brief: '工作日晚八点，迟到可以用加班记录申诉。',
    by: '海盐汽水',
    days: [-15, -3, -1, 6],
    projects: [friends(KINGS, 16, { limit: 16, fee: 18, prize: 2000 })],
  },
  {
    name: '深圳湾科技园联赛',
    brief: '十六家公司，一张对阵表，没有人谈 KPI。',
    by: '星港电竞',
    venue: '深圳 · 湾区创客中心',
    days: [-14, -1, 3, 6],
    projects: [friends(LEAGUE, 16, { limit: 16, fee: 60, prize: 16_000 })],
  },
  {
    name: '鹭岛沙滩观赛邀请赛',
    brief: '十二支受邀战队，海风、烧烤和大屏幕。',
    by: '橘子海岸',
    venue: '厦门 · 环岛路露天广场',
    isHot: true,
    days: [-20, -2, 4, 5],
    projects: [squads(KINGS, 12, { limit: 12, prize: 20_000 })],
  },
  {
    name: '高三毕业生回归赛',
    brief: '等了一年的那一局，现在补上。',
    by: '晚自习之后',
    days: [-11, -1, 2, 3],
    projects: [friends(KINGS, 15, { limit: 16, prize: 1000 })],
  },
  {
    name: '蓝鲸杯城市联赛 · 成都站',
    brief: '下一站，成都。报名还没开始，茶已经泡好。',
    by: '蓝鲸电竞馆、赤狐俱乐部',
    venue: '成都 · 锦里电竞公园',
    isHot: true,
    days: [6, 20, 25, 34],
    projects: [
      squads(KINGS, 0, { limit: 32, fee: 60, prize: 30_000 }),
      solo(KINGS, 0, { limit: 64, fee: 10, prize: 3000 }),
    ],
  },
  {
    name: '高校联盟冠军赛',
    brief: '各校冠军的冠军。',
    by: '高校电竞社团联合会',
    isHot: true,
    days: [10, 24, 30, 37],
    projects: [squads(LEAGUE, 0, { limit: 24, prize: 50_000 }), squads(SHOOTER, 0, { limit: 24, prize: 50_000 })],
  },
  {
    name: '冰雪杯北方邀请赛',
    brief: '冰场旁边打比赛，手速不能降。',
    by: '雪线以上',
    venue: '哈尔滨 · 松江体育馆',
    days: [4, 15, 18, 20],
    projects: [squads(SHOOTER, 0, { limit: 16, fee: 40, prize: 20_000 })],
  },
  {
    name: '城市地铁线对抗赛',
    brief: '按你每天坐的那条线组队，换乘站选手可以自由选择。',
    by: '候鸟计划',
    days: [3, 13, 16, 18],
    projects: [friends(PEACE, 0, { limit: 25, prize: 4000 })],
  },
  {
    name: '周末水友赛 · 第 37 期',
    brief: '一共打了二十九局，笑场十七次。',
    by: '小满不打野',
    days: [-14, -8, -7, -5],
    photos: 9,
    projects: [friends(KINGS, 16, { limit: 16, fee: 30, prize: 800 })],
  },
  {
    name: '蓝鲸杯城市联赛 · 上海站',
    brief: '八万人次在线观赛，最后一波团战定胜负。',
    by: '蓝鲸电竞馆、潮汐',
    venue: '上海 · 滨江电竞中心',
    days: [-70, -52, -48, -38],
    photos: 24,
    projects: [squads(KINGS, 32, { limit: 32, fee: 60, prize: 30_000 })],
  },
  {
    name: '无畏契约双人快闪赛',
    brief: '两个人，十三回合，一杯咖啡的时间。',
    by: '第七频道',
    days: [-30, -22, -20, -18],
    projects: [friends(SHOOTER, 16, { name: '无畏契约 2v2 快闪', teamSize: 2, limit: 16, prize: 1000 })],
  },
  {
    name: '团圆杯',
    brief: '月亮圆了，队伍也齐了。',
    by: '万家灯火',
    days: [-100, -92, -90, -88],
    photos: 8,
    projects: [friends(LEAGUE, 12, { limit: 16, prize: 3000 })],
  },
  {
    name: '潮汐杯总决赛 S3',
    brief: '八强、四强、冠军，三个晚上讲完一个赛季。',
    by: '潮汐、浪里白条',
    venue: '青岛 · 浮山湾文体馆',
    days: [-150, -130, -126, -122],
    photos: 12,
    projects: [squads(LEAGUE, 24, { limit: 24, fee: 80, prize: 60_000 })],
  },
  {
    name: '五子棋新秀杯',
    brief: '年龄最小的选手九岁，年龄最大的七十一岁。',
    by: '棋牌研究所',
    days: [-45, -36, -34, -31],
    projects: [solo(BOARD, 40, { name: '五子棋 新秀组', limit: 64 })],
  },
  {
    name: '网吧老板友谊赛',
    brief: '平时看别人打，这次自己上。',
    by: '蓝鲸电竞馆',
    venue: BLUE_WHALE,
    phone: '400-000-0107',
    days: [-28, -18, -15, -13],
    photos: 7,
    projects: [friends(KINGS, 8, { limit: 8, fee: 20, prize: 888 })],
  },
  {
    name: '零点先锋试炼赛',
    brief: '比赛提前打完，候补名单继续开放，下一期优先参赛。',
    by: '零点先锋',
    days: [-16, 10, -6, -2],
    projects: [squads(SHOOTER, 16, { limit: 32, fee: 20, prize: 5000 })],
  },
  {
    name: '和平精英海岛求生赛',
    brief: '一百个人上岛，四个人吃鸡。',
    by: '沙丘旅人',
    days: [-40, -30, -27, -25],
    withoutPicture: true,
    projects: [friends(PEACE, 16, { limit: 25, fee: 12, prize: 2500 })],
  },
  {
    name: '老街坊杯',
    brief: '从一楼打到六楼，冠军是三单元。',
    by: '老街坊电竞',
    days: [-60, -50, -47, -45],
    projects: [friends(KINGS, 9, { limit: 16, prize: 500 })],
  },
  {
    name: '木星引力杯 S2',
    brief: '引力最大的，是冠军奖杯。',
    by: '木星引力',
    days: [-240, -220, -215, -211],
    photos: 10,
    projects: [squads(SHOOTER, 16, { limit: 16, fee: 60, prize: 25_000 })],
  },
  {
    name: '钻石公开赛',
    brief: '单挑、三人小队、豪客专场，报名用得上抵用券。',
    by: '星火电竞联盟',
    venue: '杭州 · 运河电竞中心',
    days: [-2, 18, 21, 23],
    projects: [
      solo(KINGS, 19, { limit: 64, fee: 120, prize: 12_000, place: 'both' }),
      squads(KINGS, 6, { teamSize: 3, limit: 32, fee: 300, prize: 30_000 }),
      squads(LEAGUE, 5, { teamSize: 3, limit: 32 }),
      solo(BOARD, 3, { name: '五子棋 豪客专场', limit: 8, fee: 9999, prize: 8000, place: 'online' }),
      squads(SHOOTER, 2, { name: '无畏契约 3v3 豪客专场', teamSize: 3, limit: 8, fee: 9999, prize: 8000 }),
      squads(PEACE, 0, { limit: 16, fee: 80, isCancelled: true }),
    ],
  },
];
