import type { Href } from 'expo-router';

import { type Fields, asRecords, asText, firstText } from '@/core/api/readers';
import { personalNotificationRoute, squadNotificationRoute } from '@/features/registration/notice-routes';

import { getCommentMessages, getFollowerMessages, getLikedMessages, getSystemMessages } from '../api';
import { firstPicture } from '../kit/first-picture';

/** The numbers also index `MessageNoticeMarkers`. */
export const NoticeTypes = { comments: 0, likes: 1, system: 2, followers: 3 } as const;

export type NoticeType = (typeof NoticeTypes)[keyof typeof NoticeTypes];

/** Of a route's parameter: none means comments, an unknown one followers. */
export const readNoticeType = (param: string): NoticeType =>
  Object.values(NoticeTypes).find((type) => type === Number(param)) ?? NoticeTypes.followers;

export type MessageNoticeItem = {
  /** Empty where the service named none. */
  key: string;
  title: string;
  subtitle: string;
  avatar: string;
  cover: string;
  target: Href | null;
};

/** The service writes 0 for "none". */
const readId = (value: unknown) => firstText(value).replace(/^0$/, '');

function getMessageCopy(type: NoticeType, row: Fields) {
  const who = firstText(row.nickname, '有人');
  switch (type) {
    case NoticeTypes.comments:
      return { title: `${who} 评论了我的帖子`, subtitle: asText(row.content) || '查看评论详情' };
    case NoticeTypes.likes:
      return { title: `${who} 赞了我的帖子`, subtitle: asText(row.create_time) };
    case NoticeTypes.system:
      return { title: '系统通知', subtitle: asText(row.title) };
    case NoticeTypes.followers:
      return { title: `${who} 关注了我`, subtitle: asText(row.create_time) };
  }
}

function getTarget(type: NoticeType, row: Fields): Href | null {
  const registration = personalNotificationRoute(type, row) ?? squadNotificationRoute(type, row);
  if (registration) return registration;
  const id = readId(row.id);
  if (id && type === NoticeTypes.system) return { pathname: '/policy-detail', params: { id, type: 'msg' } };
  if (id && type === NoticeTypes.followers) return { pathname: '/home/user-profile', params: { id } };
  const postId = readId(row.goods_id);
  return postId ? { pathname: '/circle/details', params: { id: postId } } : null;
}

export const readNotice = (type: NoticeType, row: Fields): MessageNoticeItem => ({
  ...getMessageCopy(type, row),
  key: readId(row.aid) || readId(row.id),
  avatar: firstText(row.avatar),
  cover: firstPicture(row.goods_image),
  target: getTarget(type, row),
});

export type NoticeList = { rows: MessageNoticeItem[]; page: number; hasMore: boolean };

/** The replies tell no last page: a shorter one is taken for it. */
const FULL_PAGE = 10;

const calls = [getCommentMessages, getLikedMessages, getSystemMessages, getFollowerMessages] as const;

export async function loadNoticePage(type: NoticeType, page: number): Promise<NoticeList> {
  const sent = await calls[type]({ page });
  return { rows: asRecords(sent).map((row) => readNotice(type, row)), page, hasMore: sent.length >= FULL_PAGE };
}

/** New notices push older ones on to the next page, which then repeats them. */
export function appendNotices(next: NoticeList, held: NoticeList): NoticeList {
  const known = new Set(held.rows.map(({ key }) => key));
  return { ...next, rows: [...held.rows, ...next.rows.filter(({ key }) => !key || !known.has(key))] };
}
