import { type AccountCallOptions, accountPost } from '@/core/api/account-call';
import type { NumberOrText } from '@/core/api/envelope';
import { readList } from '@/core/api/lists';
import { type Fields, type Unread, asRecord, asRecords } from '@/core/api/readers';

// Many areas ask for these records and judge their fields differently, so they are handed on unread.

export type MineProfile = Fields;

/** `is_qsn` is the teen mode. */
export type MineSettings = Fields;

/** `money` is the balance in diamonds of the user `id`. */
export type MineWalletInfo = Unread<'id' | 'money'>;

export type TeenModeRequest = { type: 'is_qsn'; key: 0 | 1; password: string; password_confirm?: string };

export type MoneyLogEntry = Fields;

export async function getMineProfile(options?: AccountCallOptions): Promise<MineProfile | null> {
  const data = asRecord(await accountPost('/api/four/GetUser_mine', {}, '个人信息加载失败', options));
  return asRecord(data?.userinfo) ?? data;
}

export async function getMineWalletInfo(options?: AccountCallOptions): Promise<MineWalletInfo | null> {
  const data = asRecord(await accountPost('/api/User/index', {}, '用户余额刷新失败', options));
  return asRecord(data?.userinfo);
}

export const getMineSettings = async (options?: AccountCallOptions): Promise<MineSettings | null> =>
  asRecord(await accountPost('/api/user/setindex', {}, '设置加载失败', options));

export const updateTeenMode = (request: TeenModeRequest, options?: AccountCallOptions) =>
  accountPost('/api/user/set_passmore', request, '青少年模式设置失败', options);

/** One page of the diamond log. */
export const getMoneyLog = async ({
  page = 1,
  id = '',
  ...options
}: { page?: number; id?: NumberOrText } & AccountCallOptions = {}): Promise<MoneyLogEntry[]> =>
  asRecords(readList(await accountPost('/api/user/money_log', { id, page }, '使用明细加载失败', options)));
