import { timeText } from '../../frame/times.ts';
import type { Project, Tournament } from '../tournaments.ts';

const time = (seconds: number) => timeText(seconds).slice(5, 16);

/** The long text about a whole tournament. */
export const description = ({ id, name, organizer, venue, phone, signup, dates, projects }: Tournament) => `
<p>${name}由${organizer}发起，${venue ? `在${venue}线下进行，现场设观赛区和休息区` : '全程线上进行，在家就能参赛'}。\
本届共有 ${projects.length} 个项目：${projects.map((project) => project.name).join('、')}。</p>
<h2>赛事日程</h2>
<table>
  <tr><th>环节</th><th>时间</th></tr>
  <tr><td>报名</td><td>${time(signup.from)} 至 ${time(signup.to)}</td></tr>
  ${venue ? `<tr><td>现场签到</td><td>${time(dates.from - 30 * 60)} 起，开赛前结束</td></tr>` : ''}
  <tr><td>比赛</td><td>${time(dates.from)} 至 ${time(dates.to)}</td></tr>
</table>
<p><img src="/pictures/photo/${100 + (id % 11) * 4}.svg" alt="往届现场"></p>
<h2>参赛提示</h2>
<ul>
  <li>对阵会在“赛事赛程”里公布。</li>
  <li>${venue ? '现场提供统一设备，也可以自带键盘、鼠标和耳机。' : '请提前测试网络，建议使用有线连接。'}</li>
  <li>${phone ? `有疑问请拨打 ${phone}，每天 10:00–22:00。` : '有疑问请在应用内联系在线客服。'}</li>
</ul>`;

/** Signup rules that all projects of a tournament share. What they say of refunds is what the desk does. */
export const commonRules = `
<h2>报名</h2>
<ol>
  <li>使用本人账号和实名信息报名，同一项目每人只能报名一次。</li>
  <li>报名被驳回或比赛取消时，报名费全额退回；因违纪取消参赛资格时不退回。</li>
  <li>个人赛：审核通过前可以撤回报名，报名费全额退回；通过后不能撤回。</li>
  <li>战队赛：名单锁定前，队长可以撤回报名，报名费全额退回。</li>
</ol>
<h2>赛场礼仪</h2>
<ul>
  <li>迟到 10 分钟判负一局，迟到 20 分钟视为弃权。</li>
  <li>禁止使用外挂、代打和恶意卡顿，违者取消成绩。</li>
  <li>尊重对手、队友和裁判，有争议先截图再申诉。</li>
</ul>`;

/** What is special about each game: how it is played, how long, and two rules. */
const manners: Record<number, [play: string, length: string, ...rules: string[]]> = {
  1: ['征召模式，双方各禁用五名英雄', '三局两胜', '使用赛事服，全英雄开放。', '每局限一次暂停，不超过 5 分钟。'],
  2: ['召唤师峡谷，征召模式', '三局两胜', '使用当前正式版本，新英雄上线两周后可用。', '每队每局有 10 分钟技术暂停。'],
  3: [
    '先赢十三回合，加时需领先两回合',
    '单图决胜',
    '地图由双方轮流禁用后决定。',
    '禁止利用地图漏洞，首次警告，再次判负。',
  ],
  4: [
    '每晚四场，排名分与淘汰分相加',
    '四场积分',
    '只使用赛事房间，第一人称视角。',
    '掉线不重赛，可在 3 分钟内重新进入。',
  ],
  5: ['每方用时 10 分钟，超时判负', '三局两胜', '采用三手交换规则。', '和棋时互换先后手加赛一局。'],
};

export const introduction = ({ name, game, kind, teamSize }: Project, { brief }: Tournament) => `
<p><strong>${name}</strong>：${manners[game]![0]}。${brief}</p>
<p>${
  {
    solo: '一个人就能报名，对手由系统抽签决定。',
    friends: `凑齐 ${teamSize} 位朋友组成小队即可参赛，不需要加入战队。`,
    squad: `由平台战队选派队员参赛，首发 ${teamSize} 人。`,
  }[kind]
}</p>`;

export function projectRules({ game, kind, fee }: Project) {
  const [, length, ...rules] = manners[game]!;
  return `
<h2>比赛规则</h2>
<ol>
  ${rules.map((rule) => `<li>${rule}</li>`).join('\n  ')}
  <li>${kind === 'solo' ? '比赛账号须与报名账号一致。' : '上场队员须在报名名单内，每轮之间可以换人。'}</li>
</ol>
<table>
  <tr><th>阶段</th><th>赛制</th><th>晋级</th></tr>
  <tr><td>前期轮次</td><td>${length}</td><td>按成绩晋级</td></tr>
  <tr><td>半决赛</td><td>${length}</td><td>进入决赛</td></tr>
  <tr><td>决赛</td><td>${length}</td><td>产生冠军</td></tr>
</table>
<p>${fee ? '报名费用于场地、裁判和奖金。' : '本项目免费参加。'}</p>`;
}

const shares = [
  ['冠军', 0.5, '冠军奖杯、定制外设'],
  ['亚军', 0.25, '定制外设'],
  ['季军', 0.15, '纪念队服'],
  ['殿军', 0.1, '纪念徽章'],
] as const;

const yuan = (amount: number) => `${amount.toLocaleString('zh-CN')} 元`;
const row = (...cells: string[]) => `<tr>${cells.map((cell) => `<td>${cell}</td>`).join('')}</tr>`;

/** Nothing where people play for fun. */
export const rewards = ({ prize }: Project) =>
  prize
    ? `
<p>总奖金 <strong>${yuan(prize)}</strong>，赛后 7 个工作日内发放。</p>
<table>
  <tr><th>名次</th><th>奖金</th><th>奖品</th></tr>
  ${shares.map(([rank, share, extra]) => row(rank, yuan(prize * share), extra)).join('\n  ')}
</table>`
    : '';
