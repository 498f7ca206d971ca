import { accountPost } from '@/core/api/account-call';
import { ApiError } from '@/core/api/api-error';
import { isObject } from '@/core/api/envelope';
import { requirePage } from '@/core/api/lists';
import type { Unread } from '@/core/api/readers';

type Account = { token?: string };

/** The four notice lists by their type: where the phone keeps when each was last opened, and its count. */
export const MessageNoticeMarkers = [
  { key: 'pingtime', count: 'ping_num' },
  { key: 'zantime', count: 'zan_num' },
  { key: 'xitongtime', count: 'xitong_num' },
  { key: 'flowgtime', count: 'guanzhu_num' },
] as const;

type NoticeMarker = (typeof MessageNoticeMarkers)[number];
export type MessageNoticeCounts = Unread<NoticeMarker['count']>;
type Markers = Partial<Record<NoticeMarker['key'], string | null>>;

export async function getMessageCounts({
  markers = {},
  token,
}: Account & { markers?: Markers } = {}): Promise<MessageNoticeCounts> {
  const failed = '消息数量加载失败';
  const counts = await accountPost('/api/four/msgconut', markers, failed, { token });
  if (!isObject(counts)) throw new ApiError(failed);
  return counts;
}

/** With the count of each. */
export async function getPrivateConversations({ page = 1, token }: Account & { page?: number } = {}) {
  const failed = '私聊消息加载失败';
  const reply = await accountPost('/api/v2/realtime/chat/conversations', { page }, failed, { token });
  return requirePage(reply, failed).data;
}
