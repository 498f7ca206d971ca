import { accountGet, accountPost, accountPostReply } from '@/core/api/account-call';
import { ApiError } from '@/core/api/api-error';
import { ensureSuccess, isObject } from '@/core/api/envelope';
import { api } from '@/core/api/request';

import type {
  Id,
  MyTournamentTeamItem,
  ProjectParticipantPage,
  RegisteredTournamentItem,
  TournamentDictEntry,
  TournamentGameRecord,
  TournamentInfo,
  TournamentListItem,
  TournamentPage,
  TournamentPhotoPage,
  TournamentProjectDetail,
  TournamentReplay,
  TournamentSchedule,
  TournamentScheduleDetail,
  TournamentTeam,
  TournamentTeamDetail,
  TournamentTeamLogo,
} from './records';

type Query = Record<string, unknown>;
type Options = { signal?: AbortSignal };

/** A read that anyone may make: it never carries the session token. */
const openGet =
  <T, Q extends Query = Query>(path: string, failed: string) =>
  async (query: Q, options?: Options): Promise<T> =>
    ensureSuccess<T>(await api.get(path, { ...options, query }), failed);

const ownGet =
  <T>(path: string, failed: string) =>
  (query: Query, options?: Options): Promise<T> =>
    accountGet<T>(path, query, failed, options);

const ownPost =
  (path: string, failed: string) =>
  (body: Query): Promise<unknown> =>
    accountPost(path, body, failed);

type ProjectIds = { comp_id: Id; category_id: Id };
type Paging = { page: number; limit: number };

export const getTournamentListV3 = openGet<
  TournamentPage<TournamentListItem>,
  Paging & { keyword?: string; event_status?: string; is_hot?: 1 }
>('/api/v3/tournament/list', '赛事列表加载失败');

/** As the service sends it: most callers want `normalizeTournamentBootstrap` of it. */
export const getTournamentBootstrap = openGet<unknown, { comp_id: Id }>(
  '/api/v3/tournament/bootstrap',
  '赛事基础资料加载失败',
);

const getProject = openGet<Partial<TournamentProjectDetail> | undefined, ProjectIds>(
  '/api/v3/tournament/project-detail',
  '比赛项目详情加载失败',
);

export async function getTournamentProjectDetail(ids: ProjectIds, options?: Options) {
  const detail = await getProject(ids, options);
  const { intro_html, rules_html, reward_html } = detail?.content ?? {};
  if (![intro_html, rules_html, reward_html].every((html) => typeof html === 'string')) {
    throw new ApiError('项目资料暂不可用，请稍后重试');
  }
  return detail as TournamentProjectDetail;
}

export const getTournamentSchedulesV3 = openGet<
  TournamentPage<TournamentSchedule>,
  Paging & { comp_id?: Id; category_id?: Id; keyword?: string }
>('/api/v3/tournament/published-schedules', '对战列表加载失败');

export const getTournamentScheduleDetailV3 = openGet<TournamentScheduleDetail, { s_id: Id }>(
  '/api/v3/tournament/schedule-detail',
  '对战详情加载失败',
);

export const getTournamentPublishedReplaysV3 = openGet<
  TournamentPage<TournamentReplay>,
  Paging & { sort: 'latest' | 'hot'; is_hot?: '1'; keyword?: string }
>('/api/v3/tournament/published-replays', '赛事回放列表加载失败');

const getParticipants = openGet<unknown, ProjectIds & Paging>(
  '/api/v3/tournament/project-participants',
  '参赛名单加载失败',
);

const isWhole = (value: unknown, least: number) => Number.isSafeInteger(value) && (value as number) >= least;

const isParticipant = (entry: unknown) =>
  isObject(entry) &&
  isWhole(entry.participant_id, 1) &&
  typeof entry.name === 'string' &&
  typeof entry.avatar === 'string' &&
  isWhole(entry.member_count, 0) &&
  Array.isArray(entry.members) &&
  (entry.platform_team === null ||
    (isObject(entry.platform_team) &&
      isWhole(entry.platform_team.team_id, 1) &&
      typeof entry.platform_team.name === 'string'));

const isParticipantPage = (page: unknown): page is ProjectParticipantPage =>
  isObject(page) &&
  (page.participant_type === 'team' || page.participant_type === 'personal') &&
  isWhole(page.total, 0) &&
  isWhole(page.current_page, 1) &&
  isWhole(page.last_page, 0) &&
  Array.isArray(page.list) &&
  page.list.every(isParticipant);

/** A roster with one bad entry is refused as a whole: half a roster would pass for the whole one. */
export async function getTournamentProjectParticipants(query: ProjectIds & Paging, options?: Options) {
  const page = await getParticipants(query, options);
  if (!isParticipantPage(page)) throw new ApiError('参赛名单资料暂不可用，请稍后重试');
  return page;
}

export const getTournamentDetail = openGet<
  { info?: Pick<TournamentInfo, 'name' | 'pic' | 'start_date' | 'end_date'> },
  { comp_id: Id; view: 'summary' }
>('/api/tournament/detail', '赛事详情加载失败');

export const getTournamentPhotos = openGet<TournamentPhotoPage, Paging & { comp_id: Id }>(
  '/api/tournament/photos',
  '赛事照片墙加载失败',
);

export const getTournamentDicts = openGet<Record<string, TournamentDictEntry[]>, { keys: string }>(
  '/api/tournament/dicts',
  '赛事字典加载失败',
);

export const getTournamentTeamLogos = openGet<{ list?: TournamentTeamLogo[] }>(
  '/api/tournament/teamLogos',
  '战队头像加载失败',
);

export const getTournamentRegisteredTeamsV3 = openGet('/api/v3/tournament/registered-teams', '参赛战队加载失败');
export const getTournamentCategories = openGet('/api/tournament/categories', '比赛项目加载失败');
export const getTournamentCategoryDetail = openGet('/api/tournament/categoryDetail', '比赛项目详情加载失败');
export const getTournamentGames = openGet('/api/tournament/games', '赛事游戏加载失败');

// The signed-in user's own teams, tournaments and records.

export const getTournamentList = ownGet('/api/tournament/list', '赛事列表加载失败');
export const getTournamentTeams = ownGet('/api/tournament/teams', '战队列表加载失败');
export const getTournamentRegisteredTeams = ownGet('/api/tournament/registeredTeams', '参赛战队加载失败');

export const getTournamentTeamDetail = ownGet<TournamentTeamDetail>('/api/tournament/teamDetail', '战队详情加载失败');
export const getMyRegisteredTournaments = ownGet<{ list?: RegisteredTournamentItem[]; page?: Id; total?: Id }>(
  '/api/tournament/registeredComps',
  '我的报名赛事加载失败',
);
export const getMyTournamentTeams = ownGet<{ list?: MyTournamentTeamItem[] }>(
  '/api/tournament/myTeams',
  '我的战队加载失败',
);

export const submitTournamentSignup = ownPost('/api/tournament/signup', '个人赛报名失败');
export const applyTournamentTeam = ownPost('/api/tournament/applyTeam', '申请加入队伍失败');
export const leaveTournamentTeam = ownPost('/api/tournament/leaveTeam', '退出战队失败');
export const removeTeamMember = ownPost('/api/tournament/removeTeamMember', '移除成员失败');
export const reviewTeamMember = ownPost('/api/tournament/reviewTeamMember', '审核操作失败');
export const createTournamentTeam = ownPost('/api/tournament/createTeam', '创建小队失败');

type TeamEdit = { team_id: Id; team_name: string; team_intro?: string; team_logo?: string };

export const updateTournamentTeam = ({ team_id, team_name, team_intro = '', team_logo = '' }: TeamEdit) =>
  accountPost(
    '/api/tournament/updateTeam',
    { team_id: String(team_id), team_name, team_intro, team_logo },
    '战队资料更新失败',
  );

/** The whole reply: its text is shown, and its data changes the team on show. */
export const submitTournamentTeamAudit = ({ team_id }: { team_id: Id }) =>
  accountPostReply<Partial<TournamentTeam>>(
    '/api/tournament/submitTeamAudit',
    { team_id: String(team_id) },
    '报名资格审核提交失败',
  );

export const withdrawTournamentTeamAudit = ({ team_id }: { team_id: Id }) =>
  accountPost('/api/tournament/withdrawTeamAudit', { team_id: String(team_id) }, '报名资格审核撤回失败');

export const getGameRecord = ({ music_id }: { music_id: Id }, options?: Options) =>
  accountGet<TournamentGameRecord>('/api/tournament/gameRecord', { music_id }, '战绩资料加载失败', options);

export const getTournamentMemberGameRecord = (ids: { member_id: Id; music_id?: Id }, options?: Options) =>
  accountGet<TournamentGameRecord>('/api/tournament/memberGameRecord', ids, '成员战绩资料加载失败', options);

const LONGEST_RECORD = 1000;

/** `record_images` are the addresses of the pictures, joined by commas. */
export const saveGameRecord = (record: { music_id: Id; record_images?: string; record_text?: string }) =>
  accountPost(
    '/api/tournament/saveGameRecord',
    {
      music_id: record.music_id,
      record_images: record.record_images ?? '',
      record_text: (record.record_text ?? '').slice(0, LONGEST_RECORD),
    },
    '战绩保存失败',
  );
