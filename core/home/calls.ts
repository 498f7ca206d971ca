import { accountPost } from '@/core/api/account-call';
import type { NumberOrText } from '@/core/api/envelope';
import { type PagedList, readList, toPagedList } from '@/core/api/lists';
import { type Unread, asRecord } from '@/core/api/readers';

/** The content of the home tab; each reader checks the part it shows. */
export type HomeIndexData = Unread<'swiperList' | 'iconnew' | 'gift_svga'>;

export type CompanionListQuery = {
  city_id?: NumberOrText;
  currenttiezi?: NumberOrText;
  tagsindex?: NumberOrText;
  page?: number;
  [field: string]: unknown;
};

const asGuest = { token: '' };

export const getHomeIndex = async ({ type = 1 } = {}): Promise<HomeIndexData | undefined> =>
  asRecord(await accountPost('/api/index/index', { type }, '首页数据加载失败', asGuest)) ?? undefined;

export async function getGameUserList(query: CompanionListQuery = {}): Promise<PagedList> {
  const body = { city_id: 0, currenttiezi: 0, tagsindex: '-', page: 1, ...query };
  return toPagedList(await accountPost('/api/games/user_list', body, '陪玩列表加载失败'));
}

export const getGameCategories = async ({ type = 0 }: { type?: NumberOrText } = {}) =>
  readList(await accountPost('/api/games/cate', { type }, '游戏分类加载失败', asGuest));
