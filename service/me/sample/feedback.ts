import { recording } from '../../art/recordings.ts';
import { minutesAgo } from '../../frame/times.ts';
import type { Person } from '../../people/person.ts';
import type { Report } from '../report.ts';

const photos = (...seeds: number[]) =>
  seeds.map((seed) => ({ url: `/pictures/photo/${seed}.svg`, type: 'image' as const }));

const sketches: [content: string, reply: string, attachments?: Report['attachments']][] = [
  [
    '线下赛的签到处不太好找，建议在赛事详情里放几张现场指引图。',
    '好建议！已请主办方在下一站补上指引。',
    photos(100, 101, 103),
  ],
  [
    '比赛回放看到一半会卡一下，录了一段给你们。',
    '已定位到线路问题并修复，请再试试。',
    [{ url: recording.file, type: 'video' }],
  ],
  ['希望头像框多出一些和赛季有关的款式。', '设计同学已经在画了，敬请期待。'],
  ['网吧列表里这家店的照片是装修前的。', '已联系店主更新，谢谢提醒。', photos(2)],
  ['语音房里有人一直刷屏，已经举报了。', '已核实并对该账号禁言处理。'],
  ['报名成功后能不能提醒我开赛时间？', '已加入需求清单。'],
  ['昨天的签到奖励好像没有到账。', '已核对，奖励在 00:03 到账，可在钻石明细中查看。'],
  ['陪玩云川很耐心，想给他点个赞。', '已经转告本人，他很开心。'],
  ['广场的长图加载有点慢。', '我们压缩了图片体积，现在会快一些。', photos(5, 7)],
  ['想按距离给网吧排序。', '感谢建议，已转交产品同事。'],
  ['战队名称可以再长一点吗？', '为了赛程表显示完整，暂时保持现有长度。'],
  ['第一次用，界面很好看，加油！', ''],
];

/** The latest first. */
export const earlierReports = (author: Person): Report[] =>
  sketches.map(([content, reply, attachments = []], index) => ({
    id: sketches.length - index,
    author,
    content,
    attachments,
    sentAt: minutesAgo(310 + index * 4270),
    reply,
  }));
