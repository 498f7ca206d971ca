import { type AccountCallOptions, accountPost, accountPostReply } from '@/core/api/account-call';
import { ApiError } from '@/core/api/api-error';
import type { NumberOrText } from '@/core/api/envelope';
import { readList } from '@/core/api/lists';
import { asId, asNumber, asNumberOrNull, asNumberOrText, asText, listOf, recordOf } from '@/core/api/readers';

export const OUTFIT_CATEGORY_TYPES = Object.freeze({ avatarFrame: 2 });

const readOutfitCategory = recordOf({ id: asText, name: asText });
export type OutfitCategory = ReturnType<typeof readOutfitCategory>;

export type OutfitShopInfo = { categories: OutfitCategory[]; money: number };

/** One entry of the shop or of the bag. */
export const normalizeOutfitItem = recordOf({
  id: asNumberOrText,
  image: asText,
  /** The price in diamonds. */
  money: asNumber,
  type: (value) => asNumberOrNull(value) ?? Number.NaN,
  /** In the bag: 1 is expired. */
  status: asNumber,
  is_use: asNumber,
  /** Name and description in the shop, and for how many (`tian`) of which unit (`danwei`) it is sold. */
  title: asText,
  body: asText,
  tian: asText,
  danwei: asText,
  /** The name in the bag, and the days left there or "永久". */
  gift_name: asText,
  daoqi: asText,
  /** Permanent when the first is 1 or the second 2. */
  is_permanent: asNumber,
  validity_mode: asNumber,
});
export type OutfitItem = ReturnType<typeof normalizeOutfitItem>;

export async function getOutfitShopInfo(options?: AccountCallOptions): Promise<OutfitShopInfo> {
  const reply = await accountPostReply('/api/gift/shopclass', { id: 0, xiaolei: 0 }, '装扮分类加载失败', options);
  // The balance travels where other replies have their message.
  return { categories: listOf(readOutfitCategory)(readList(reply.data)), money: asNumber(reply.msg) };
}

export const getOutfitCategories = async (options?: AccountCallOptions) =>
  (await getOutfitShopInfo(options)).categories;

type OutfitQuery = { type: number; page?: number } & AccountCallOptions;

async function getOutfits(path: string, { type, page = 1, ...options }: OutfitQuery, failed: string) {
  const reply = await accountPost(path, { id: 0, tabsIndex: type, page }, failed, options);
  return listOf(normalizeOutfitItem)(readList(reply));
}

export const getOutfitShopList = (query: OutfitQuery) => getOutfits('/api/gift/shopList', query, '装扮列表加载失败');
export const getOutfitBagList = (query: OutfitQuery) => getOutfits('/api/gift/my_bag', query, '背包装扮加载失败');

type OutfitOrder = { id?: NumberOrText } & AccountCallOptions;

export async function purchaseOutfit({ id, ...options }: OutfitOrder) {
  if (!asId(id)) throw new ApiError('请选择要购买的装扮');
  return accountPostReply('/api/gift/goumaipass', { id }, '购买失败', options);
}

export async function applyOutfitGift({ id, type, ...options }: OutfitOrder & { type: number }) {
  if (!asId(id)) throw new ApiError('请选择要使用的装扮');
  return accountPostReply('/api/gift/use_gift', { id, type }, '使用失败', options);
}
