import { getApiBaseUrl } from '@/core/api/environment';
import {
  type Fields,
  asNumber,
  asNumberOrNull,
  asNumberOrText,
  asText,
  firstText,
  listOf,
  recordOf,
} from '@/core/api/readers';
import { readTime } from '@/core/time';

/** In a list of follows or fans. */
export const readUser = recordOf({ id: asText, nickname: asText, avatar: firstText, dec: asText });
export type User = ReturnType<typeof readUser>;

export const readBlocked = ({ user_id, nickname, avatar, create_time }: Fields) => ({
  id: asText(user_id),
  /** Goes back to the service as it came. */
  userId: asNumberOrText(user_id),
  nickname: asText(nickname),
  avatar: asText(avatar),
  since: asText(create_time),
});
export type Blocked = ReturnType<typeof readBlocked>;

export const readExperience = recordOf({
  id: asText,
  event_name: (value) => asText(value) || '经验奖励',
  exp: (value) => Math.max(0, asNumber(value)),
  created_at: asText,
  created_at_text: asText,
});
export type Experience = ReturnType<typeof readExperience>;

export const readOutfitCategory = recordOf({ id: asText, name: asText });

/** `money` is the balance in diamonds. */
export type OutfitShopInfo = { categories: ReturnType<typeof readOutfitCategory>[]; money: number };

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

export type FeedbackAttachment = { url: string; type: 'image' | 'video' };

/** The history may name a file by its path on the service's host. */
export const resolveFeedbackAttachmentUrl = (path: string) =>
  !path || /^https?:\/\//i.test(path) ? path : `${getApiBaseUrl()}/${path.replace(/^\//, '')}`;

const readAttachment = recordOf<FeedbackAttachment>({
  url: (value) => resolveFeedbackAttachmentUrl(asText(value)),
  type: (value) => (value === 'image' ? 'image' : 'video'),
});

const readSeconds = (value: unknown) => readTime(value, Infinity);

export const readFeedback = recordOf({
  id: asText,
  status_text: asText,
  create_time: readSeconds,
  content: asText,
  attachments: listOf(readAttachment),
  admin_reply: asText,
  /** Null while unhandled. */
  handled_time: readSeconds,
});
export type Feedback = ReturnType<typeof readFeedback>;
