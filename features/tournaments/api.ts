/*
 * Makes the tournament requests and turns their replies into records the screens can use. A call
 * goes through `openGet` when it needs no account, or through `accountGet` and `accountPost` when
 * it concerns the signed-in user; each brings the text to show if it fails. The reply then passes
 * a reader or a check from the records module, or is handed on as it came where the call has none.
 * Calls that take options pass an abort signal through to the request.
 */
import { accountGet, accountPost } from '@/core/api/account-call';
import { ApiError } from '@/core/api/api-error';
import { type NumberOrText, ensureSuccess } from '@/core/api/envelope';
import { asNumber, asNumberOrNull, asRecord, listOf, recordOf } from '@/core/api/readers';
import { api } from '@/core/api/request';
import { readPaged } from '@/core/loading/paging';

import {
  isParticipantPage,
  readGameRecord,
  readInfo,
  readListItem,
  readMyTeamItem,
  readPhotoPage,
  readProjectDetail,
  readRegisteredItem,
  readReplay,
  readSchedule,
  readScheduleDetail,
} from './records';

type Id = NumberOrText;
/**
 * The loose shape for calls whose parameters aren't spelled out: a misspelt key passes the
 * compiler and goes out as it is.
 */
type Query = Record<string, unknown>;
type Options = { signal?: AbortSignal };
type Paging = { page: number; limit: number };
type ProjectIds = { comp_id: Id; category_id: Id };

// Reads that anyone may make: they never carry the session token.

const openGet = async (path: string, query: Query | undefined, failed: string, options?: Options) =>
  ensureSuccess(await api.get(path, { ...options, query }), failed);

/** A reply without a list is an empty page, or a failure where `broken` gives its text. */
export async function getTournamentListV3(
  query: Paging & { keyword?: string; event_status?: string; is_hot?: 1 },
  { broken, ...options }: Options & { broken?: string } = {},
) {
  // `broken` is taken out of the options beforehand, so it reaches only the reading of the page
  // and not the request.
  const reply = await openGet('/api/v3/tournament/list', query, '赛事列表加载失败', options);
  return readPaged(reply, query.page, readListItem, broken);
}

/** As the service sends it: most callers want `normalizeTournamentBootstrap` of it. */
export const getTournamentBootstrap = (query: { comp_id: Id }, options?: Options) =>
  openGet('/api/v3/tournament/bootstrap', query, '赛事基础资料加载失败', options);

export async function getTournamentProjectDetail(ids: ProjectIds, options?: Options) {
  const reply = await openGet('/api/v3/tournament/project-detail', ids, '比赛项目详情加载失败', options);
  // The fallback to an empty object lets a reply without `content` run into the check below, with
  // three undefined texts, instead of throwing a TypeError here.
  const { intro_html, rules_html, reward_html } = asRecord(asRecord(reply)?.content) ?? {};
  // Tests the type and not the length: a project whose three texts are empty is a valid one, while
  // a single null among them refuses the reply.
  if (![intro_html, rules_html, reward_html].every((html) => typeof html === 'string')) {
    throw new ApiError('项目资料暂不可用，请稍后重试');
  }
  return readProjectDetail(reply);
}

/** A roster with one bad entry is refused as a whole: half a roster would pass for the whole one. */
export async function getTournamentProjectParticipants(query: ProjectIds & Paging, options?: Options) {
  const reply = await openGet('/api/v3/tournament/project-participants', query, '参赛名单加载失败', options);
  // The guard also narrows the type, so the reply is returned untouched, with no reader to fill in
  // or convert its fields.
  if (!isParticipantPage(reply)) throw new ApiError('参赛名单资料暂不可用，请稍后重试');
  return reply;
}

export async function getTournamentSchedulesV3(
  query: Paging & Partial<ProjectIds> & { keyword?: string },
  options?: Options,
) {
  const reply = await openGet('/api/v3/tournament/published-schedules', query, '对战列表加载失败', options);
  return readPaged(reply, query.page, readSchedule);
}

/** Null for a reply that doesn't name both sides and the project. */
export async function getTournamentScheduleDetailV3(query: { s_id: Id }, options?: Options) {
  const reply = await openGet('/api/v3/tournament/schedule-detail', query, '对战详情加载失败', options);
  const { participants, context } = asRecord(reply) ?? {};
  // Each level falls back to an empty object, so a reply that lacks `participants` altogether ends
  // in null below like one that lacks a single side.
  const { a, b } = asRecord(participants) ?? {};
  return a && b && asRecord(context)?.category ? readScheduleDetail(reply) : null;
}

export async function getTournamentPublishedReplaysV3(
  query: Paging & { sort: 'latest' | 'hot'; is_hot?: '1'; keyword?: string },
  options?: Options,
) {
  const reply = await openGet('/api/v3/tournament/published-replays', query, '赛事回放列表加载失败', options);
  // The page that was asked for counts, whatever the reply calls it.
  return { ...readPaged(reply, query.page, readReplay), page: query.page };
}

export async function getTournamentDetail(query: { comp_id: Id; view: 'summary' }, options?: Options) {
  const reply = await openGet('/api/tournament/detail', query, '赛事详情加载失败', options);
  // Only `info` is named to the reader; another field of the reply has to be added here before a
  // screen can count on it.
  return recordOf({ info: readInfo })(reply);
}

export const getTournamentPhotos = async (query: Paging & { comp_id: Id }, options?: Options) =>
  readPhotoPage(await openGet('/api/tournament/photos', query, '赛事照片墙加载失败', options));

/** As the service sends them: screens ask `dict`. */
export const getTournamentDicts = (query: { keys: string }) =>
  openGet('/api/tournament/dicts', query, '赛事字典加载失败');

/**
 * From here to the end of the open reads the reply is returned without a reader, so its shape is
 * for the caller to check.
 */
export const getTournamentRegisteredTeamsV3 = (query?: Query) =>
  openGet('/api/v3/tournament/registered-teams', query, '参赛战队加载失败');
export const getTournamentCategories = (query?: Query) =>
  openGet('/api/tournament/categories', query, '比赛项目加载失败');
export const getTournamentCategoryDetail = (query?: Query) =>
  openGet('/api/tournament/categoryDetail', query, '比赛项目详情加载失败');
export const getTournamentGames = (query?: Query) => openGet('/api/tournament/games', query, '赛事游戏加载失败');

// The signed-in user's own teams, tournaments and records.

export const getTournamentList = (query?: Query) => accountGet('/api/tournament/list', query, '赛事列表加载失败');
export const getTournamentTeams = (query?: Query) => accountGet('/api/tournament/teams', query, '战队列表加载失败');
export const getTournamentRegisteredTeams = (query?: Query) =>
  accountGet('/api/tournament/registeredTeams', query, '参赛战队加载失败');

export async function getMyRegisteredTournaments(query: Paging, options?: Options) {
  const reply = await accountGet('/api/tournament/registeredComps', query, '我的报名赛事加载失败', options);
  // `page` and `total` are read differently: a total may come out as null, so callers can't do
  // sums with it unchecked.
  return recordOf({ list: listOf(readRegisteredItem), page: asNumber, total: asNumberOrNull })(reply);
}

export async function getMyTournamentTeams(query?: Query, options?: Options) {
  const reply = await accountGet('/api/tournament/myTeams', query, '我的战队加载失败', options);
  return recordOf({ list: listOf(readMyTeamItem) })(reply);
}

export const submitTournamentSignup = (body: Query) => accountPost('/api/tournament/signup', body, '个人赛报名失败');

/**
 * Takes `music_id` out of its argument, so a whole team member can be passed without the rest of
 * its fields landing in the query.
 */
export const getGameRecord = async ({ music_id }: { music_id: Id }, options?: Options) =>
  readGameRecord(await accountGet('/api/tournament/gameRecord', { music_id }, '战绩资料加载失败', options));

/**
 * Counted as `slice` counts, in UTF-16 units: 1200 Chinese characters are cut to 1000, but most
 * emoji take up two each. The text is cut silently, so a screen that wants to warn has to do so
 * before saving.
 */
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
