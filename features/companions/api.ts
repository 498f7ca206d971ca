/*
 * Asks the service about games, companions, their gifts and their order queues. Each request goes
 * through accountPost with the text to show on failure. Plain lists are unpacked by readList and
 * the gifts by toPagedList, while getPeiwanProgress hands on its reply unread.
 */
import { accountPost } from '@/core/api/account-call';
import type { NumberOrText } from '@/core/api/envelope';
import { readList, toPagedList } from '@/core/api/lists';
import { asRecord } from '@/core/api/readers';
import { Refusal } from '@/core/errors';

const asGuest = { token: '' };

export const getGameCategoryTags = async ({ gameId }: { gameId: NumberOrText }) =>
  readList(await accountPost('/api/games/game_cate', { game_id: gameId }, '游戏特色加载失败', asGuest));

export const searchHomeUsers = async ({ keys, page = 1 }: { keys: string; page?: number }) =>
  readList(await accountPost('/api/index/getuserlist', { keys, page }, '搜索失败', asGuest));

export const getHomeUserGoods = async ({ userId }: { userId: NumberOrText }) =>
  readList(await accountPost('/api/games/user_goods', { user_id: userId }, '用户服务加载失败', asGuest));

/** The gifts that a user received, page by page. */
export async function getGiftUser({ userId, page = 1 }: { userId: NumberOrText; page?: number }) {
  const data = asRecord(await accountPost('/api/gift/gift_user', { user_id: userId, page }, '礼物列表加载失败'));
  // The paging fields lie beside user at the top level, so the result can serve wherever a paged
  // list is expected.
  return { user: asRecord(data?.userInfo), ...toPagedList(data?.gift) };
}

export const PROGRESS_FAILED = '陪玩进度查询失败';

export function createPeiwanProgressRequest(sell_id: number) {
  // Refuses 0, -3, 1.5 and NaN before anything is sent. getPeiwanProgress is async, so its callers
  // meet this as a rejected promise, not as a throw.
  if (!Number.isInteger(sell_id) || sell_id <= 0) throw new Refusal('sell_id must be a positive integer');
  return { sell_id };
}

/** The queue of a companion's orders; anybody may see it. */
export const getPeiwanProgress = async ({ sellId, token }: { sellId: number; token?: string }) =>
  accountPost('/api/games/peiwan_progress', createPeiwanProgressRequest(sellId), PROGRESS_FAILED, { token });
