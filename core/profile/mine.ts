import { type AccountCallOptions, accountPost } from '@/core/api/account-call';
import { ApiError } from '@/core/api/api-error';
import type { NumberOrText } from '@/core/api/envelope';
import { readList, requirePage } from '@/core/api/lists';
import { type UploadSource, uploadUserImage } from '@/core/api/upload';

/** The service sends more; the user's appearance is read from the whole record. */
export type MineProfile = {
  id?: NumberOrText;
  nickname?: string;
  avatar?: string;
  /** 2 is female. */
  sex?: NumberOrText;
  vip?: NumberOrText;
  vip_lv?: NumberOrText;
  lv?: NumberOrText;
  talvo_id?: NumberOrText;
  /** Follows, fans and likes received. */
  guanzhu?: NumberOrText;
  fansi?: NumberOrText;
  zhan?: NumberOrText;
  /** Wealth and charm. */
  caifuzhi?: NumberOrText;
  meilizhi?: NumberOrText;
  /** Only companions have one. */
  goods_id?: NumberOrText;
  appearance?: unknown;
};

/** The fields lie in `userinfo` or, without it, in the record itself; `biaoqian` lists the personal tags. */
export type MineEditProfile = Record<string, unknown> & { userinfo?: unknown; biaoqian?: unknown };

export type MineSettings = {
  mobile?: string;
  /** A flag: whether WeChat is bound. */
  app_openid?: NumberOrText | boolean;
  is_renzheng?: NumberOrText;
  is_tuisong?: NumberOrText | boolean;
  /** 1 hides the list from others. */
  is_see_follow?: NumberOrText;
  is_see_fans?: NumberOrText;
  /** Teen mode. */
  is_qsn?: NumberOrText | boolean;
  news?: { id: NumberOrText; title?: string }[];
  /** 1 when the account signs in with a password. */
  regtype?: NumberOrText;
};

export type MineWalletInfo = { id?: NumberOrText; money?: NumberOrText };

export type TeenModeRequest = { type: 'is_qsn'; key: 0 | 1; password: string; password_confirm?: string };

export type FollowListItem = { id: NumberOrText; nickname?: string; avatar?: string; dec?: string };

export type FollowListPage = {
  list: FollowListItem[];
  total: number;
  perPage: number;
  currentPage: number;
  lastPage: number;
};

export type ExperienceLogEntry = {
  id: NumberOrText;
  event_name?: string;
  exp?: NumberOrText;
  created_at?: NumberOrText;
  created_at_text?: string;
};

export type ExperienceLogPage = {
  total: number;
  per_page: number;
  current_page: number;
  last_page: number;
  data: ExperienceLogEntry[];
};

export type BlacklistPage = {
  data?: { user_id: NumberOrText; nickname?: string; avatar?: string; create_time?: NumberOrText }[];
  current_page?: NumberOrText;
  last_page?: NumberOrText;
};

export type MoneyLogEntry = {
  id: NumberOrText;
  money?: NumberOrText;
  description?: string;
  create_time?: NumberOrText;
};

export async function getMineProfile(options?: AccountCallOptions): Promise<MineProfile | undefined> {
  type Reply = MineProfile & { userinfo?: MineProfile };
  const data = await accountPost<Reply | undefined>('/api/four/GetUser_mine', {}, '个人信息加载失败', options);
  return data?.userinfo ?? data;
}

export async function getMineWalletInfo(options?: AccountCallOptions): Promise<MineWalletInfo | undefined> {
  type Reply = { userinfo?: MineWalletInfo };
  const data = await accountPost<Reply | undefined>('/api/User/index', {}, '用户余额刷新失败', options);
  return data?.userinfo;
}

export async function getMineExperienceLog({
  page = 1,
  pageSize = 20,
  ...options
}: { page?: number; pageSize?: number } & AccountCallOptions = {}): Promise<ExperienceLogPage> {
  const body = { page, page_size: pageSize };
  const reply = await accountPost('/api/user/experience-log', body, '等级明细加载失败', options);
  const log = requirePage<ExperienceLogEntry>(reply, '等级明细数据格式异常');
  return {
    total: Number(log.total ?? log.data.length),
    per_page: Number(log.per_page ?? pageSize),
    current_page: Math.max(1, Number(log.current_page) || page),
    last_page: Math.max(1, Number(log.last_page) || 1),
    data: log.data,
  };
}

/** What the form for editing the own profile starts from. */
export const getMineEditProfile = (options?: AccountCallOptions) =>
  accountPost<MineEditProfile | undefined>('/api/four/GetUser', {}, '资料加载失败', options);

export const updateMineProfile = ({ profile, ...options }: { profile: object } & AccountCallOptions) =>
  accountPost('/api/four/userset', profile, '资料保存失败', options);

export const getMineSettings = (options?: AccountCallOptions) =>
  accountPost<MineSettings | undefined>('/api/user/setindex', {}, '设置加载失败', options);

export const getMineBlacklist = ({
  page = 1,
  limit = 20,
  ...options
}: { page?: number; limit?: number } & AccountCallOptions = {}) =>
  accountPost<BlacklistPage | undefined>('/api/user/blacklist/list', { page, limit }, '黑名单加载失败', options);

export const removeMineBlacklist = ({ userId, ...options }: { userId: NumberOrText } & AccountCallOptions) =>
  accountPost('/api/user/blacklist/remove', { user_id: userId }, '解除黑名单失败', options);

/** Switches one setting; its value comes as the settings call told it, so "0" is off. */
export async function updateMineSetting({
  type,
  value,
  ...options
}: { type: string; value: unknown } & AccountCallOptions) {
  const name = type.trim();
  if (!name) throw new ApiError('设置项缺失');
  const query = { type: name, key: value && value !== '0' ? 1 : 0 };
  return accountPost('/api/user/set_passmore', {}, '设置保存失败', { ...options, query });
}

export const updateTeenMode = (request: TeenModeRequest, options?: AccountCallOptions) =>
  accountPost('/api/user/set_passmore', request, '青少年模式设置失败', options);

export async function updateMinePassword({ password, ...options }: { password: string } & AccountCallOptions) {
  const zhi = password.trim();
  if (!zhi) throw new ApiError('请输入新密码');
  return accountPost('/api/user/set_passmore', { type: 'password', zhi }, '密码修改失败', options);
}

export const deleteMineAccount = (options?: AccountCallOptions) =>
  accountPost('/api/user/deluser', {}, '账号注销失败', options);

type FollowQuery = { userId?: NumberOrText; page?: number } & AccountCallOptions;

async function readPagedItems(
  path: string,
  { userId, page = 1, ...options }: FollowQuery,
  failed: string,
): Promise<FollowListPage> {
  const reply = await accountPost(path, { user_id: userId, page }, failed, options);
  const { data: list, ...rest } = requirePage<FollowListItem>(reply, failed);
  return {
    list,
    total: Number(rest.total ?? list.length),
    perPage: Number(rest.per_page ?? list.length),
    currentPage: Number(rest.current_page ?? 1),
    lastPage: Number(rest.last_page ?? 1),
  };
}

/** Without a `userId`, those of the signed-in user. */
export const getFollowList = (query: FollowQuery) => readPagedItems('/api/index/followList', query, '关注列表加载失败');
export const getFansList = (query: FollowQuery) => readPagedItems('/api/index/fansList', query, '粉丝列表加载失败');

/** One page of the diamond log. */
export const getMoneyLog = async ({
  page = 1,
  id = '',
  ...options
}: { page?: number; id?: NumberOrText } & AccountCallOptions = {}) =>
  readList(await accountPost('/api/user/money_log', { id, page }, '使用明细加载失败', options)) as MoneyLogEntry[];

export const uploadMineAvatar = (image: UploadSource & { token?: string }) =>
  uploadUserImage({ ...image, emptyMessage: '请选择头像', fallbackMessage: '头像上传失败' });
