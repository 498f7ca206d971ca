import type { CHANNELS, Region } from '../platform-teams.ts';

export const intros = [
  '从网吧五连坐打到城市赛决赛，每周三、周六晚八点固定训练，欢迎心态好、肯沟通的队友。',
  '白天各自上班，晚上一起上分。不看段位看态度，输了一起复盘。',
  '高校联赛出身的老队伍，有教练也有数据分析，长期招收替补和青训。',
  '',
  '快乐第一，比赛第二。赢了吃火锅，输了也吃火锅。',
  '专注线下赛，常驻本地电竞馆，周末随时可以约训练赛。',
  '认真打，好好玩。',
];

export const industries = ['电子竞技', '软件开发', '', '高校社团', '文化传媒', '餐饮'];

export const announcements = [
  '本周六晚八点训练赛，请提前十分钟上线。',
  '',
  '招募打野、辅助各一名，有意者直接申请。',
  '城市赛报名已开始，想参赛的队员请在频道里接龙，周五前确定名单。',
];

export const regions: Region[] = [
  '330000 浙江省 330100 杭州市 330106 西湖区',
  '420000 湖北省 420100 武汉市 420102 江岸区',
  '510000 四川省 510100 成都市 510104 锦江区',
  '310000 上海市 310100 上海市 310104 徐汇区',
  '440000 广东省 441900 东莞市',
  '430000 湖南省 430100 长沙市 430102 芙蓉区',
  '320000 江苏省 320100 南京市 320102 玄武区',
].map((line) => {
  const [province_code, province_name, city_code, city_name, district_code = '', district_name = ''] = line.split(' ');
  return { province_code, province_name, city_code, city_name, district_code, district_name } as Region;
});

export const notes = [
  '主玩打野，晚上八点后都在线。',
  '',
  '看了你们上周的比赛，想一起打！',
  '辅助位，能指挥也能听指挥。之前在校队打过两年，工作日晚上和周末全天都有时间，希望能给个试训的机会。',
  '朋友推荐来的。',
];

/** Oldest first, each with the place of its speaker in the team. */
export const talk: [channel: keyof typeof CHANNELS, speaker: number, content: string][] = [
  ['notice', 0, '新赛季训练时间定了：每周三、周六晚八点。来不了的提前说一声。'],
  ['lobby', 2, '大家好，新来的辅助，请多关照。'],
  ['lobby', 1, '欢迎欢迎，先把游戏昵称发一下。'],
  ['recruit', 0, '还缺一个替补上单，有合适的朋友可以拉来试训。'],
  ['recruit', 4, '我室友可以，晚上让他来申请。'],
  ['match', 1, '昨天第二局输在视野，十二分钟那波不该接团。录像我标了三个时间点，训练前都看一下。'],
  ['match', 3, '我的，当时闪现还差五秒。'],
  ['match', 0, '没事，下次开团前报一下技能。'],
  ['chat', 6, '楼下新开的面馆真不错。'],
  ['chat', 12, '打完比赛去？'],
  ['chat', 13, '+1'],
  ['party', 5, '五排缺二，来人。'],
  ['party', 7, '来了，等我两分钟。'],
  ['party', 2, '带我一个！'],
  ['notice', 0, '城市赛名单周五截止，想上场的找我报名。'],
  ['match', 8, '对面喜欢一级入侵，开局记得做眼。'],
  ['match', 1, '收到，我换个开野路线。'],
  ['chat', 9, '今天手感特别好，五连胜。'],
  ['chat', 3, '留点运气给周六。'],
  ['lobby', 10, '队服到了，线下赛那天发。'],
  ['lobby', 11, '好看！'],
  ['party', 4, '今晚九点开黑，老地方。'],
  ['lobby', 0, '这周辛苦大家，周六加油。'],
];
