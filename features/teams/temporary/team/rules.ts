/*
 * Turns the fields of a temporary team, its members and its tournament into the short texts and
 * decisions that a screen shows. These are plain functions over a record already read: they fetch
 * and change nothing, and only the expiry check looks at the clock. A missing value comes out as
 * an empty text, a fallback text or null, so that callers need no checks of their own.
 */
import { minuteText, readTime, unpaddedDateText } from '@/core/time';
import type { Time, TournamentTeamDetail, TournamentTeamMember } from '@/features/tournaments/records';

export const TOURNAMENT_TEAM_ROLE_LABELS: ReadonlyMap<string, string> = new Map([
  ['captain', '队长'],
  ['member', '队员'],
  ['applicant', '申请待审核'],
]);

export function formatDateTime(value: Time): string {
  const date = readTime(value);
  return date ? minuteText(date, '/') : '';
}

export function formatApplicationDate(value: Time): string {
  const date = readTime(value);
  return date ? unpaddedDateText(date) : '';
}

/** What has no time never expires. */
export const isTimestampExpired = (value: Time): boolean => Date.now() > (readTime(value)?.getTime() ?? Infinity);

/**
 * Compares with null rather than for truth, so a count of 0 still counts: 0 of 5 gives "0/5". With
 * either number missing, three listed members give "3".
 */
export function formatMemberCounter({ team, members }: TournamentTeamDetail): string {
  if (team && team.member_count !== null && team.member_limit !== null) {
    return `${team.member_count}/${team.member_limit}`;
  }
  return members.length > 0 ? String(members.length) : '0/0';
}

/** Where the qualification audit stands for the viewer: only a captain has to do with it, once the team is full. */
export function auditStateOf({ team, current_user_role }: TournamentTeamDetail): 'audited' | 'ready' | null {
  if (!team || current_user_role !== 'captain') return null;
  if (team.audit_status === 1) return 'audited';
  // The null check keeps two missing numbers from passing as equal, and so as a full team.
  return team.member_count !== null && team.member_count === team.member_limit ? 'ready' : null;
}

export function recordLineOf({ game_record }: TournamentTeamMember): string[] {
  if (!Object.values(game_record).some(Boolean)) return ['暂无战绩数据'];
  const { game_nickname, level_name, mmr, kd } = game_record;
  // An empty field drops out together with its prefix, so a record with only an mmr of 1500 gives
  // the single line "MMR 1500".
  return [game_nickname, level_name, mmr && `MMR ${mmr}`, kd && `KD ${kd}`].filter(Boolean);
}

export function shareCardOf({ team, comp }: TournamentTeamDetail) {
  return {
    title: team?.team_name && comp.comp_title ? `${team.team_name} 集结！征战 Talvo 电竞 ${comp.comp_title} 赛场` : '',
    desc: '强队缺核心选手，期待操作亮眼的你加入，共夺赛事名次。',
    imgUrl: team?.team_logo ?? '',
  };
}
