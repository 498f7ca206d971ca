import type { NumberOrText } from '@/core/api/envelope';
import { asRecord, asText, listOf, recordOf } from '@/core/api/readers';

import { htmlToText, readImageSource } from './formats';
import { asReceived, asSetText, isOne, isSet, toNumber } from './readings';

/** A topic. */
export const readTag = recordOf({ id: asSetText, title: asText, color: asText });
export type SquareTag = ReturnType<typeof readTag>;

export const readTagDetail = recordOf({ title: asText, jianjie: asSetText });
export type SquareTagDetail = ReturnType<typeof readTagDetail>;

/** `zhi` counts its votes. */
const readPollOption = recordOf({ body: asSetText, zhi: (votes) => toNumber(votes) || 0 });
export type SquarePollOption = ReturnType<typeof readPollOption>;

const readRecommended = recordOf({
  id: asSetText,
  images: readImageSource,
  content: htmlToText,
  city: asText,
  view_num: asText,
  like_num: asText,
});
export type SquareRecommended = ReturnType<typeof readRecommended>;

const readLiker = recordOf({ src: readImageSource, appearance: asRecord });

/** Entries keep their places whatever they hold: a picture's tile and a poll's vote go by position. */
const eachOf = <T>(value: unknown, read: (entry: unknown) => T) => (Array.isArray(value) ? value.map(read) : null);

const readFields = recordOf({
  id: asSetText,
  user_id: asSetText,
  userName: asText,
  userAvatar: readImageSource,
  appearance: asRecord,
  sex: toNumber,
  lv: toNumber,
  vip: isOne,
  vip_lv: asText,
  is_dav: isSet,
  is_manage_normal: isSet,
  city: asSetText,
  date: asReceived,

  content: htmlToText,
  mainImage: (images) => eachOf(images, readImageSource) ?? [],
  voc: asSetText,
  vocscend: asText,
  vod: asSetText,
  vod_img: readImageSource,
  label: listOf(readTag),
  address: asSetText,
  lat: toNumber,
  webbody: asSetText,
  linkbody: asSetText,
  cloudbody: asSetText,
  cloudbodypass: asSetText,
  // The poll: title, options (null without a list of them) and all votes.
  talvobody: asSetText,
  talvolist: (options) => eachOf(options, readPollOption),
  talvolist_num: toNumber,
  // The red packet: its amount, and for how many people.
  hongbaobody: asSetText,
  hongbaonum: asText,

  is_buy: toNumber,
  // The circle, "cate" or "quan" on the wire.
  cate_id: asSetText,
  paramcate_id: toNumber,
  grouptitle: asText,
  grouptitle_sub: asText,
  groupimg: readImageSource,

  is_ding: isOne,
  is_tuijian: isOne,
  is_like: isSet,
  viewUser: recordOf({ latestUserAvatar: listOf(readLiker) }),

  // Only in the detail.
  quan_buy: toNumber,
  quan_name: asText,
  quan_price: asText,
  tuijian: listOf(readRecommended),
  share_url: asSetText,
  share_title: asSetText,
  share_sub: asSetText,
});

/** A post, "goods" on the wire, whose price and counts have other names in lists than in details. */
const readerOf = (names: Record<'price' | 'likes' | 'comments' | 'views', string>) => (value: unknown) => {
  const sent = asRecord(value) ?? {};
  return {
    ...readFields(sent),
    price: asText(sent[names.price]),
    likes: asReceived(sent[names.likes]),
    comments: asReceived(sent[names.comments]),
    views: asReceived(sent[names.views]),
  };
};

// Either may carry the other's names too, and they then hold something else.
export const readRow = readerOf({
  price: 'price_is',
  likes: 'likeCount',
  comments: 'commentCount',
  views: 'collectionCount',
});
export const readDetail = readerOf({ price: 'price', likes: 'like_num', comments: 'ping_num', views: 'view_num' });
export type SquareGoods = ReturnType<typeof readDetail>;

const commentFields = {
  id: asSetText,
  user_id: asSetText,
  /** The viewer. */
  ziji_id: asSetText,
  nickname: asText,
  content: htmlToText,
  create_time: asReceived,
  is_like: isSet,
  like_num: (count: unknown) => toNumber(count) || 0,
  /** Whom a reply answers. */
  to_name: asSetText,
};

const readCommentReply = recordOf(commentFields);
export type SquareCommentReply = ReturnType<typeof readCommentReply>;

export const readComment = recordOf({
  ...commentFields,
  /** The author of the post. */
  fa_user_id: asSetText,
  avatar: readImageSource,
  city: asText,
  is_ding: isOne,
  child: listOf(readCommentReply),
});
export type SquareComment = ReturnType<typeof readComment>;

const readClaim = recordOf({
  id: asText,
  avatar: readImageSource,
  nickname: asText,
  create_time: asReceived,
  money: asText,
});
export type SquareRedPacketClaim = ReturnType<typeof readClaim>;

/** As received, 0 too; null where none is told. */
export const asAmount = (value: unknown): string | null => asText(value) || null;

export const readClaims = recordOf({ ling_list: listOf(readClaim), ling_total: asAmount });
export type SquareRedPacketClaims = ReturnType<typeof readClaims>;

export const readPublishPermissions = recordOf({
  /** 0 until the real name is verified. */
  is_add: toNumber,
  is_add_voc: isOne,
  is_add_vod: isOne,
  is_add_web: isOne,
  is_add_link: isOne,
  is_add_cloud: isOne,
  is_add_talvo: isOne,
  is_add_hongbao: isOne,
  /** The largest video, in megabytes. */
  up_size: toNumber,
  money: asReceived,
});
export type SquarePublishPermissions = ReturnType<typeof readPublishPermissions>;

/** A card that pins a post. */
export const readTopItem = recordOf({ id: asReceived, gift_name: asText, image: readImageSource });
export type SquareTopItem = ReturnType<typeof readTopItem>;

/** A tool that is off has no key. */
export type SquarePublishRequest = {
  content: string;
  tags_ids: string;
  cate_id: number;
  address: string;
  lat: string;
  lng: string;
  type: number;
  images: string;
  voc: string;
  vocscend: number;
  vod: string;
  price: string;
  webbody?: string;
  linkbody?: string;
  cloudbody?: string;
  cloudbodypass?: string;
  talvobody?: string;
  talvolist?: SquarePollOption[];
  hongbaobody?: string;
  hongbaonum?: string;
  daojuid?: NumberOrText;
};
