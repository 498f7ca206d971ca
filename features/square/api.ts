/*
 * Posts to the square's endpoints and turns their replies into typed records. Nearly all calls go
 * through `ask`, which sends the body and runs a reader over `data`, or through `act`, which
 * leaves `data` as it came. Each function takes its body fields out of one argument and passes the
 * rest on as call options. Most return the whole reply, but the topic and pin item lists return
 * their data alone. The post detail bypasses `ask` because it needs the raw `msg`.
 */
import { type AccountCallOptions, accountPostReply } from '@/core/api/account-call';
import { ApiError } from '@/core/api/api-error';
import { type NumberOrText, readText } from '@/core/api/envelope';
import { type Reader, asRecord, listOf, orNull, recordOf } from '@/core/api/readers';

import {
  type SquarePublishRequest,
  asAmount,
  readClaims,
  readComment,
  readDetail,
  readPublishPermissions,
  readRow,
  readTag,
  readTagDetail,
  readTopItem,
} from './records';

type Id = NumberOrText;
/**
 * The only call options a caller may set. They travel beside the body and are never part of it.
 */
type Options = Pick<AccountCallOptions, 'token' | 'signal'>;
type Page = { page?: number } & Options;
type One = { id: Id } & Options;

/** The whole reply: its `data` read, its `msg` a text that a toast can show. */
async function ask<T>(path: string, body: object, failed: string, options: Options, read: Reader<T>) {
  const reply = await accountPostReply(path, body, failed, options);
  // The spread comes first so that the read `msg` and `data` replace the raw ones, while the
  // reply's other fields pass through.
  return { ...reply, msg: readText(reply.msg), data: read(reply.data) };
}

/** For a call whose reply brings nothing but its `msg`. */
const act = (path: string, body: object, failed: string, options: Options) =>
  ask(path, body, failed, options, (data) => data);

/**
 * Lists arrive one level deeper: the reply's `data` is a record whose own `data` holds the rows.
 */
const readPostPage = recordOf({ data: listOf(readRow) });
const readCommentPage = recordOf({ data: listOf(readComment) });

// Lists and topics

export const getSquareGoodsList = ({ hotType = 0, page = 1, ...options }: { hotType?: number } & Page = {}) =>
  ask('/api/index/getGoodslist', { fujin: '', hot_type: hotType, page }, '动态列表加载失败', options, readPostPage);

/** Never carries a token. */
export const getSquareTagsList = async ({ tagskeys = '', signal }: { tagskeys?: string; signal?: AbortSignal } = {}) =>
  (await ask('/api/four/tagslist', { tagskeys }, '热门话题加载失败', { signal, token: '' }, listOf(readTag))).data;

export const getSquareTagDetail = ({ id, ...options }: One) =>
  ask('/api/Category/Gettags', { id }, '话题加载失败', options, orNull(readTagDetail));

/**
 * Uses the same path as the general list. Sending `tags_id` in place of `hot_type` is what asks
 * for one topic.
 */
export const getSquareTagGoodsList = ({ tags_id, page = 1, ...options }: { tags_id: Id } & Page) =>
  ask('/api/index/getGoodslist', { tags_id, page }, '话题动态加载失败', options, readPostPage);

// Publishing

export const getSquarePublishPermissions = (options: Options = {}) =>
  ask('/api/user/addAuth', {}, '发布权限加载失败', options, readPublishPermissions);

/**
 * Unwraps the reply, so callers get the list itself and see neither `msg` nor code.
 */
export const getSquareTopItems = async (options: Options = {}) =>
  (await ask('/api/gift/my_daoju', { tabsIndex: 0 }, '置顶道具加载失败', options, listOf(readTopItem))).data;

/**
 * Everything but the token becomes the body. No `signal` is accepted, so a caller cannot abort a
 * publication that is under way.
 */
export const addSquareGoods = ({ token, ...request }: SquarePublishRequest & Pick<Options, 'token'>) =>
  act('/api/user/addNewGoods', request, '发布失败', { token });

/**
 * `type` names the operation and goes out unchanged; `ziji` is sent as 0 unless given.
 */
export const editSquareGoods = ({ id, type, ziji = 0, ...options }: { type: NumberOrText; ziji?: number } & One) =>
  act('/api/user/edieGoods', { id, type, ziji }, '帖子操作失败', options);

// One post

/** Its `data` is null for a deleted post, which the service tells by a `msg` that is the number 0. */
export async function getSquareGoodsDetail({ id, ...options }: One) {
  const failed = '动态详情加载失败';
  // Called directly because `ask` would turn `msg` into a text, and the number 0 could no longer
  // be told from "0".
  const reply = await accountPostReply('/api/goods/goodsdetail', { id }, failed, options);
  // Must stay strict and stay ahead of the data check: a deleted post may come without data and
  // would otherwise be thrown as a failed load. The cast is needed because the raw value can be a
  // number.
  if ((reply.msg as unknown) === 0) return { ...reply, data: null };
  // Without a record in `data` there is no post to read, so the caller gets an error with the same
  // text as for a failed request.
  if (!asRecord(reply.data)) throw new ApiError(failed);
  return { ...reply, data: readDetail(reply.data) };
}

/** Likes, or takes the like back. */
export const likeSquareGoods = ({ id, ...options }: One) => act('/api/user/likeGoods', { id }, '点赞失败', options);

/**
 * Takes the post's id as `goods_id`, unlike the like and purchase calls, which name it `id`.
 */
export const markSquareGoodsNotInterested = ({ goods_id, ...options }: { goods_id: Id } & Options) =>
  act('/api/goods/notinterested', { goods_id }, '设置不感兴趣失败', options);

/**
 * The report's `type` is fixed at 0; what the user states goes in `content`.
 */
export const addSquareGoodsReport = ({ goods_id, content, ...options }: { goods_id: Id; content: string } & Options) =>
  act('/api/user/addReport', { goods_id, type: 0, content }, '举报失败', options);

/** `id` is the post's `cate_id`. */
export const buySquareCate = ({ id, ...options }: One) => act('/api/user/buy_cate', { id }, '购买圈子失败', options);

/**
 * Takes the post's own id, whereas `buySquareCate` above takes its `cate_id`. Swapping them would
 * still compile, as both are plain ids.
 */
export const buySquareGoods = ({ id, ...options }: One) => act('/api/user/buy_goods', { id }, '购买帖子失败', options);

/**
 * The option goes out both as its `index` and as `neirong`, so the two must be taken from the same
 * option.
 */
export const voteSquareGoods = ({ id, index, neirong, ...options }: { index: number; neirong: string } & One) =>
  act('/api/goods/do_vote', { id, index, neirong }, '投票失败', options);

/**
 * Reads just `money` from the data, through `asAmount`, so callers need not parse it.
 */
export const openSquareGoodsRedPacket = ({ id, ...options }: One) =>
  ask('/api/goods/open_hongbao', { id }, '红包领取失败', options, recordOf({ money: asAmount }));

export const getSquareGoodsRedPacketClaimList = ({ id, ...options }: One) =>
  ask('/api/goods/hongbao_ling_list', { id }, '红包领取记录加载失败', options, readClaims);

export const followSquareUser = ({ user_id, ...options }: { user_id: Id } & Options) =>
  act('/api/user/followUser', { user_id }, '关注操作失败', options);

// Comments

export const getSquareGoodsCommentList = ({ id, page = 1, ...options }: One & Page) =>
  ask('/api/index/goodsCommentList', { id, page }, '评论列表加载失败', options, readCommentPage);

/**
 * For an answer, `pid` is the id of the top-level comment, even when a reply beneath it is
 * answered, and `to_name` is the name of whoever is answered.
 */
type NewComment = { goods_id: Id; content: string; pid?: Id; to_name?: string };

/**
 * The defaults, `pid` 0 and an empty `to_name`, stand for a comment on the post itself. The
 * reply's data is read as a list of comments, not as a single one.
 */
export const addSquareGoodsComment = ({ goods_id, content, pid = 0, to_name = '', ...options }: NewComment & Options) =>
  ask('/api/user/addGoodsComment', { goods_id, content, pid, to_name }, '评论发送失败', options, listOf(readComment));

/**
 * With `top`, a `num` of 1 pins and 0 unpins. Deleting goes out with 0.
 */
type CommentEdit = { type: 'top' | 'del'; num: 0 | 1; goods_id: Id };

export const editSquareGoodsComment = ({ id, type, num, goods_id, ...options }: CommentEdit & One) =>
  act('/api/user/editcomment', { id, type, num, goods_id }, '评论操作失败', options);

/**
 * Serves comments and replies alike, as the id is all that is sent.
 */
export const likeSquareComment = ({ id, ...options }: One) =>
  act('/api/user/likeComment', { id }, '评论点赞失败', options);
