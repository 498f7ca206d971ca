import { Refusal } from '@/core/errors';

import { getTournamentScheduleDetailV3 } from '../api';
import type { ScheduleContext, ScheduleReplay, ScheduleSide, ScheduleUser, TournamentScheduleDetail } from '../records';
import { SCHEDULE_MATCH_TYPE_BYE, SCHEDULE_STATUS, getTournamentMatchRoute } from '../schedule';

/** A match whose reply names both sides and its project. */
export type MatchDetail = TournamentScheduleDetail & {
  context: ScheduleContext;
  participants: { a: ScheduleSide; b: ScheduleSide };
};

const isMatch = (reply: TournamentScheduleDetail | undefined, id: string): reply is MatchDetail =>
  String(reply?.schedule?.s_id) === id &&
  !!reply?.participants?.a &&
  !!reply.participants.b &&
  !!reply.context?.category;

export async function loadMatch(id: string, signal: AbortSignal): Promise<MatchDetail> {
  if (!getTournamentMatchRoute(id)) throw new Refusal('比赛编号无效');
  const reply = await getTournamentScheduleDetailV3({ s_id: id }, { signal });
  if (!isMatch(reply, id)) throw new Refusal('比赛资料暂不可用，请稍后重试');
  return reply;
}

export const isEnded = ({ schedule }: MatchDetail) => Number(schedule.schedule_status) === SCHEDULE_STATUS.ended;

export const isBye = ({ schedule }: MatchDetail) => schedule.match_type === SCHEDULE_MATCH_TYPE_BYE;

export function rosterOf({ type, user, team }: ScheduleSide): ScheduleUser[] {
  if (type === 'personal') return user && Number(user.user_id) > 0 ? [user] : [];
  return Array.isArray(team?.member_users) ? team.member_users : [];
}

/** A stream needs another player than a file; the service may also put one into the file's place. */
export const isHls = (url: string, replay: ScheduleReplay | undefined) =>
  url === replay?.m3u8_url || /\.m3u8(?:[?#]|$)/i.test(url);

/** The schedule of the match's project; null where the service names no project. */
export function projectRouteOf({ comp, category }: ScheduleContext) {
  if (!comp?.comp_id || !category?.category_id) return null;
  const params = { comp_id: String(comp.comp_id), category_id: String(category.category_id), tab: 'schedule' };
  return { pathname: '/events/projects/detail' as const, params };
}
