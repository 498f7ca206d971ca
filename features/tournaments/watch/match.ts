import { Refusal } from '@/core/errors';

import { getTournamentScheduleDetailV3 } from '../api';
import type { ScheduleContext, ScheduleReplay, ScheduleSide, ScheduleUser, TournamentScheduleDetail } from '../records';
import { SCHEDULE_MATCH_TYPE_BYE, SCHEDULE_STATUS, getTournamentMatchRoute } from '../schedule';

export async function loadMatch(id: string, signal: AbortSignal): Promise<TournamentScheduleDetail> {
  if (!getTournamentMatchRoute(id)) throw new Refusal('比赛编号无效');
  const match = await getTournamentScheduleDetailV3({ s_id: id }, { signal });
  if (match?.schedule.s_id !== id) throw new Refusal('比赛资料暂不可用，请稍后重试');
  return match;
}

export const isEnded = ({ schedule }: TournamentScheduleDetail) => schedule.schedule_status === SCHEDULE_STATUS.ended;

export const isBye = ({ schedule }: TournamentScheduleDetail) => schedule.match_type === SCHEDULE_MATCH_TYPE_BYE;

export function rosterOf({ type, user, team }: ScheduleSide): ScheduleUser[] {
  if (type === 'personal') return Number(user.user_id) > 0 ? [user] : [];
  return team.member_users;
}

/** A stream needs another player than a file; the service may also put one into the file's place. */
export const isHls = (url: string, replay: ScheduleReplay) => url === replay.m3u8_url || /\.m3u8(?:[?#]|$)/i.test(url);

/** The schedule of the match's project; null where the service names no project. */
export function projectRouteOf({ comp, category }: ScheduleContext) {
  if (!comp.comp_id || !category.category_id) return null;
  const params = { comp_id: comp.comp_id, category_id: category.category_id, tab: 'schedule' };
  return { pathname: '/events/projects/detail' as const, params };
}
