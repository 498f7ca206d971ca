import { minutesAgo } from '../../frame/times.ts';
import type { Activity } from '../activities.ts';
import { BLUE_WHALE } from './venues.ts';

const HOUR = 3600;

/** At a full hour in Beijing, so many days from today. */
function day(days: number, hour: number) {
  const today = Math.floor((minutesAgo(0) / HOUR + 8) / 24);
  return ((today + days) * 24 + hour - 8) * HOUR;
}

const poster = (seed: number, title: string) => `/pictures/banner/${seed}.svg?title=${encodeURIComponent(title)}`;

const sketches = (): (Partial<Activity> & Pick<Activity, 'title' | 'description' | 'start_at' | 'end_at'>)[] => [
  {
    title: '五人同行，一人免单',
    summary: '约上队友坐五连座，满三小时免一位的网费。',
    description: '五人同时上机满三小时，结账时免去一位的网费。\n每队每天限一次，包间不参加。到前台报队名即可。',
    start_at: day(-3, 10),
    end_at: day(11, 23),
  },
  {
    title: '周末水友赛：不限段位，现场组队，冠军全队带走一套机械键盘',
    summary: '一个人来也能打，现场帮你配队友。',
    description: '十六支队伍单败淘汰，决赛上舞台，有解说。\n13:30 前到二楼签到，可以自带外设。\n参赛就送饮料一瓶。',
    poster_image: '/pictures/photo/105.svg',
    location: '蓝鲸电竞馆二楼比赛舞台',
    start_at: day(5, 14),
    end_at: day(5, 20),
  },
  {
    title: '高光时刻征集',
    description: '把你的五杀或残局发到广场，点赞最多的三位各得十小时网费。',
    activity_type: 'online',
    location: '发动态并带上店名',
    start_at: day(-20, 0),
    end_at: day(-6, 22),
  },
  {
    title: '通宵观赛夜',
    summary: '大屏看决赛，夜宵管够。',
    description: '座位有限，先到先坐。',
    status: 'draft',
    start_at: day(18, 22),
    end_at: day(19, 6),
  },
  {
    title: '学生证半价日',
    description: '工作日下午凭学生证上机半价，须年满十八周岁。',
    status: 'hidden',
    start_at: day(-9, 12),
    end_at: day(20, 18),
  },
  {
    venue_id: 1,
    title: '新机位体验周',
    summary: '新到四十台高刷屏，首小时免费。',
    description: '每人限一次，到前台登记即可。',
    start_at: day(-1, 9),
    end_at: day(6, 23),
  },
];

export const sampleActivities = (): Activity[] =>
  sketches().map((sketch, index) => ({
    id: index + 1,
    venue_id: BLUE_WHALE,
    summary: '',
    poster_image: poster(31 + index, sketch.title.split('，')[0]!),
    activity_type: 'offline',
    location: '一楼大厅',
    status: 'published',
    ...sketch,
  }));
