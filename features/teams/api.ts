import { accountGet, accountPost } from '@/core/api/account-call';
import type { NumberOrText } from '@/core/api/envelope';
import { type Fields, asRecord, listOf, orNull } from '@/core/api/readers';
import { getAdministrativeRegions } from '@/core/api/regions';
import { readPaged } from '@/core/loading/paging';

import { readApplication, readChannel, readDetail, readHonor, readMembership, readMessage, readTeam } from './records';

export const PLATFORM_TEAM_API = '/api/v4/platform-team';

export const PLATFORM_TEAM_LIMITS = Object.freeze({
  /** Both in code points. */
  nameMin: 2,
  nameMax: 24,
  intro: 200,
  industry: 100,
  message: 100,
  pageSize: 20,
});

/** The last segment of each action's path. */
export const PLATFORM_TEAM_ACTIONS = Object.freeze({
  create: 'create',
  update: 'update',
  apply: 'apply',
  review: 'review',
  leave: 'leave',
  remove: 'remove',
  transfer: 'transfer',
  disband: 'disband',
  cancel: 'cancel-application',
});
export type PlatformTeamAction = (typeof PLATFORM_TEAM_ACTIONS)[keyof typeof PLATFORM_TEAM_ACTIONS];

type Params = Fields & { page?: number };
type Options = { signal?: AbortSignal };

/** A query whose name is the last segment of its path. */
const asking =
  <T>(read: (reply: unknown, page: number) => T) =>
  async (name: string, params: Params, options?: Options) =>
    read(await accountGet(`${PLATFORM_TEAM_API}/${name}`, params, '战队加载失败', options), params.page ?? 1);

const askingPage = <T>(readRow: (row: Fields) => T) => asking((reply, page) => readPaged(reply, page, readRow));
const askingList = <T>(readRow: (row: Fields) => T) => asking((reply) => listOf(readRow)(asRecord(reply)?.list));

const queries = {
  list: askingPage(readTeam),
  mine: asking(readMembership),
  detail: asking(readDetail),
  regions: async () => {
    const catalogue = await getAdministrativeRegions();
    return { ...catalogue, provinces: catalogue.items };
  },
  applications: askingPage(readApplication),
  'my-applications': askingPage(readApplication),
  honors: asking((reply, page) => ({
    ...readPaged(reply, page, readHonor),
    team: orNull(readTeam)(asRecord(reply)?.team),
  })),
  channels: askingList(readChannel),
  messages: askingList(readMessage),
};

type Query = keyof typeof queries;
export type PlatformTeamReply<Name extends Query> = Awaited<ReturnType<(typeof queries)[Name]>>;

export const PLATFORM_TEAM_QUERIES: ReadonlySet<string> = new Set(Object.keys(queries));

export async function readPlatformTeam<Name extends Query>(query: Name, params: Params = {}, options?: Options) {
  if (!PLATFORM_TEAM_QUERIES.has(query)) throw new Error('不支持的战队查询');
  return (await queries[query](query, params, options)) as PlatformTeamReply<Name>;
}

export async function changePlatformTeam(action: PlatformTeamAction, body: Fields = {}) {
  if (!Object.values(PLATFORM_TEAM_ACTIONS).includes(action)) throw new Error('不支持的战队操作');
  return accountPost(`${PLATFORM_TEAM_API}/${action}`, body, '战队操作失败');
}

type Message = { teamId: NumberOrText; channel: string; content: string };

export const sendPlatformTeamMessage = ({ teamId, channel, content }: Message) =>
  accountPost(`${PLATFORM_TEAM_API}/messages`, { team_id: teamId, channel, content }, '消息发送失败');
