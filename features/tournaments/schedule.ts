import { minuteText, readTime } from '@/core/time';

import type { ScheduleReplay, ScheduleSide, Time, TournamentSchedule, TournamentScheduleDetail } from './records';

export const SCHEDULE_STATUS = Object.freeze({ upcoming: 0, running: 1, ended: 2 });

/** One side advances without playing. */
export const SCHEDULE_MATCH_TYPE_BYE = 'bye';

const statusLabels: Record<string, string> = { 0: '未开始', 1: '进行中', 2: '已结束' };

export function formatScheduleDateTime(time: Time): string {
  const date = readTime(time);
  return date ? minuteText(date) : '时间待定';
}

export function getScheduleStatusLabel(status: number | null, matchType?: string): string {
  if (matchType === SCHEDULE_MATCH_TYPE_BYE) {
    return status === SCHEDULE_STATUS.ended ? '轮空晋级' : '轮空';
  }
  return statusLabels[String(status)] ?? '状态待更新';
}

const isScore = (text: string) => text.trim() !== '' && Number.isInteger(Number(text)) && Number(text) >= 0;

export function getScheduleScoreText(match: TournamentSchedule | TournamentScheduleDetail): string {
  const { match_type, schedule_status } = 'schedule' in match ? match.schedule : match;
  if (match_type === SCHEDULE_MATCH_TYPE_BYE) return '轮空';
  const { a, b } = match.score;
  const hasBegun = schedule_status === SCHEDULE_STATUS.running || schedule_status === SCHEDULE_STATUS.ended;
  return hasBegun && isScore(a) && isScore(b) ? `${a} : ${b}` : 'VS';
}

/** Digits are nearly twice as wide as the rest of a score. */
const characterWidth = (character: string) => (/\d/.test(character) ? 0.65 : 0.34);

export function getScheduleScoreFontSize(score: string, largest: number, width: number): number {
  if (!score || score === 'VS') return largest;
  const widths = [...score].reduce((sum, character) => sum + characterWidth(character), 0);
  return Math.min(largest, Math.floor(width / widths));
}

export const sideName = (side: ScheduleSide): string => side.name || '待定';

/** For a screen reader, on every card that opens a match. */
export const getMatchLabel = ({ participants }: TournamentSchedule): string =>
  `查看比赛：${sideName(participants.a)} 对 ${sideName(participants.b)}`;

export type ScheduleGroup = { key: string; title: string; list: TournamentSchedule[] };

/** The matches by stage, in the order in which the stages first come. */
export function groupTournamentSchedules(matches: TournamentSchedule[]): ScheduleGroup[] {
  const groups = new Map<string, ScheduleGroup>();
  for (const match of matches) {
    const { stage_id, stage_name } = match.context.stage;
    const key = stage_id || 'unassigned';
    const group = groups.get(key) ?? { key, title: stage_name || '赛程', list: [] };
    group.list.push(match);
    groups.set(key, group);
  }
  return [...groups.values()];
}

export type ScheduleReplaySources = { videoUrl: string; externalUrl: string };

const webAddress = (text: string) => (/^https?:\/\//i.test(text) ? text : '');

/** What plays in the app, and what only another platform's page shows; empty where there is none. */
export function getScheduleReplaySources(replay: ScheduleReplay): ScheduleReplaySources {
  const externalUrl = webAddress(replay.external_url);
  const file = webAddress(replay.video_url);
  return { videoUrl: webAddress(replay.m3u8_url) || (file === externalUrl ? '' : file), externalUrl };
}

/** The only builder of the way to a match; null for what is no match id. */
export function getTournamentMatchRoute(matchId: string | number | null, section: 'replay' | '' = '') {
  const s_id = String(matchId ?? '');
  if (!/^[1-9]\d*$/.test(s_id) || !Number.isSafeInteger(Number(s_id))) return null;
  const params = section === 'replay' ? { s_id, section } : { s_id };
  return { pathname: '/events/match-detail' as const, params };
}
