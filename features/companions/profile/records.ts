import {
  type Fields,
  asFlag,
  asNumber,
  asRecord,
  asText,
  getText,
  hasValue,
  listOf,
  recordOf,
} from '@/core/api/readers';
import { getDefaultServicePrice } from '@/features/orders/service-prices';

const MOST_PERSONAL_FIELDS = 6;

/** Tags come as a list, or as one text with whatever the user put between them. */
const tagsOf = (most: number) => (tags: unknown) =>
  (Array.isArray(tags) ? tags : getText(tags).split(/[,，、|\s]+/)).map(getText).filter(Boolean).slice(0, most);

/** Null where the service says nothing of it. */
const equals = (value: unknown, number: number) => (hasValue(value) ? Number(value) === number : null);

const withUnit = (value: unknown, unit: string) => (hasValue(value) ? `${getText(value)}${unit}` : '');

/** The pairs that have a value, in their order. */
const labelled = (values: Fields) =>
  Object.entries(values)
    .map(([label, value]) => ({ label, value: getText(value) }))
    .filter(({ value }) => value !== '');

export const readReceivedGift = (gift: Fields) => ({
  id: asText(gift.id) || asText(gift.gift_id),
  image: getText(gift.gift_img),
  title: getText(gift.title),
  count: getText(gift.gift_num) || '1',
});
export type ReceivedGiftItem = ReturnType<typeof readReceivedGift>;

export function normalizeProfileData(data: unknown) {
  const userinfo = asRecord(asRecord(data)?.userinfo);
  if (!userinfo) return null;
  const user = { ...asRecord(data), ...userinfo };
  const { age, constellation, animals } = asRecord(user.shengrilist) ?? {};
  return {
    /** As it came, for avatar frame and pendant. */
    user,
    id: getText(user.id),
    nickname: getText(user.nickname),
    avatar: getText(user.avatar),
    cover: getText(user.bg_img),
    talvoId: getText(user.talvo_id),
    signature: getText(user.dec),
    isFemale: equals(user.sex, 2),
    isOnline: equals(user.online, 1),
    followed: asFlag(user.is_follow),
    vip: equals(user.vip, 1) ? `VIP${getText(user.vip_lv)}` : '',
    level: asNumber(user.lv),
    city: getText(user.city),
    gameAge: getText(user.gameage),
    onlineTime: getText(user.online_time),
    tags: tagsOf(4)(user.tags),
    counts: labelled({ 关注: user.guanzhu, 粉丝: user.fansi, 获赞: user.zhan }),
    personalFields: labelled({
      城市: user.city,
      年龄: age,
      星座: constellation,
      属相: animals,
      身高: withUnit(user.shengao, 'cm'),
      体重: withUnit(user.tizhong, 'kg'),
      职业: user.zhiye,
      生日: user.shengri,
    }).slice(0, MOST_PERSONAL_FIELDS),
    gifts: listOf(readReceivedGift)(user.giftlog),
    giftCount: getText(user.giftCount),
  };
}
export type HomeUserProfile = NonNullable<ReturnType<typeof normalizeProfileData>>;

export const readGoodsItem = (goods: Fields) => ({
  id: getText(goods.id),
  ownerId: getText(goods.user_id),
  title: getText(goods.game_title),
  image: getText(goods.game_image),
  description: getText(goods.dec),
  price: getDefaultServicePrice(goods.money_list),
  tags: tagsOf(3)(goods.tags),
  isPaused: equals(goods.zanting, 0) === false,
});
export type HomeUserGoodsItem = ReturnType<typeof readGoodsItem>;

export const readGiftOwner = recordOf({ nickname: getText, avatar: getText, city: getText });

const readQueuedOrder = recordOf({
  game_title: asText,
  num: asText,
  danwei: asText,
  create_time_text: asText,
  status_text: asText,
  is_mine: Boolean,
});
export type QueuedOrder = ReturnType<typeof readQueuedOrder>;

export const readProgress = recordOf({ serving_count: asText, waiting_count: asText, list: listOf(readQueuedOrder) });
export type PeiwanProgressData = ReturnType<typeof readProgress>;
