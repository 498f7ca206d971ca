import { type AccountCallOptions, accountPost } from '@/core/api/account-call';
import { ApiError } from '@/core/api/api-error';
import type { NumberOrText } from '@/core/api/envelope';
import { readList, requirePage } from '@/core/api/lists';
import { type Fields, type Unread, asRecord, asRecords } from '@/core/api/readers';
import { uploadUserImage } from '@/core/api/upload';
import type { UploadSource } from '@/core/api/upload-source';

// Many areas ask for these records and judge their fields differently, so they are handed on unread.

export type MineProfile = Fields;

/** The fields lie in `userinfo` or, without it, in the record itself; `biaoqian` lists the personal tags. */
export type MineEditProfile = Fields;

/** `is_qsn` is the teen mode. */
export type MineSettings = Fields;

/** `money` is the balance in diamonds of the user `id`. */
export type MineWalletInfo = Unread<'id' | 'money'>;

export type TeenModeRequest = { type: 'is_qsn'; key: 0 | 1; password: string; password_confirm?: string };

export type FollowListPage = {
  list: unknown[];
  total: number;
  perPage: number;
  currentPage: number;
  lastPage: number;
};

export type ExperienceLogPage = {
  total: number;
  per_page: number;
  current_page: number;
  last_page: number;
  data: unknown[];
};

export type BlacklistPage = Unread<'data' | 'current_page' | 'last_page'>;

export type MoneyLogEntry = Fields;

export async function getMineProfile(options?: AccountCallOptions): Promise<MineProfile | null> {
  const data = asRecord(await accountPost('/api/four/GetUser_mine', {}, '个人信息加载失败', options));
  return asRecord(data?.userinfo) ?? data;
}

export async function getMineWalletInfo(options?: AccountCallOptions): Promise<MineWalletInfo | null> {
  const data = asRecord(await accountPost('/api/User/index', {}, '用户余额刷新失败', options));
  return asRecord(data?.userinfo);
}

export async function getMineExperienceLog({
  page = 1,
  pageSize = 20,
  ...options
}: { page?: number; pageSize?: number } & AccountCallOptions = {}): Promise<ExperienceLogPage> {
  const body = { page, page_size: pageSize };
  const reply = await accountPost('/api/user/experience-log', body, '等级明细加载失败', options);
  const log = requirePage(reply, '等级明细数据格式异常');
  return {
    total: Number(log.total ?? log.data.length),
    per_page: Number(log.per_page ?? pageSize),
    current_page: Math.max(1, Number(log.current_page) || page),
    last_page: Math.max(1, Number(log.last_page) || 1),
    data: log.data,
  };
}

/** What the form for editing the own profile starts from. */
export const getMineEditProfile = async (options?: AccountCallOptions): Promise<MineEditProfile | null> =>
  asRecord(await accountPost('/api/four/GetUser', {}, '资料加载失败', options));

export const updateMineProfile = ({ profile, ...options }: { profile: object } & AccountCallOptions) =>
  accountPost('/api/four/userset', profile, '资料保存失败', options);

export const getMineSettings = async (options?: AccountCallOptions): Promise<MineSettings | null> =>
  asRecord(await accountPost('/api/user/setindex', {}, '设置加载失败', options));

export const getMineBlacklist = async ({
  page = 1,
  limit = 20,
  ...options
}: { page?: number; limit?: number } & AccountCallOptions = {}): Promise<BlacklistPage | null> =>
  asRecord(await accountPost('/api/user/blacklist/list', { page, limit }, '黑名单加载失败', options));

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
  const { data: list, ...rest } = requirePage(reply, failed);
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
}: { page?: number; id?: NumberOrText } & AccountCallOptions = {}): Promise<MoneyLogEntry[]> =>
  asRecords(readList(await accountPost('/api/user/money_log', { id, page }, '使用明细加载失败', options)));

export const uploadMineAvatar = (image: UploadSource & { token?: string }) =>
  uploadUserImage({ ...image, emptyMessage: '请选择头像', fallbackMessage: '头像上传失败' });
