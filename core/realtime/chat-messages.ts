import { accountPost } from '@/core/api/account-call';
import { ApiError } from '@/core/api/api-error';
import { requirePage } from '@/core/api/lists';
import { asRecords } from '@/core/api/readers';

import type { LegacySocketMessage } from './messages';

type Account = { token?: string };

export const REALTIME = '/api/v2/realtime';
/** The customer service has a chat of its own. */
export const chatPath = (service: boolean, operation: string) =>
  `${REALTIME}/${service ? 'service' : 'chat'}/${operation}`;

/** What is sent of a message, beside whom it is for. */
export type ChatMessageBody = ({ to_uid: string } | { group_id: string }) & {
  message_type: string;
  content: string;
  duration: number;
  media_url?: string;
};

export const wholeSeconds = (value: unknown) => Math.max(0, Math.round(Number(value) || 0));

type SentMessage = Account & {
  message: Pick<LegacySocketMessage, 'type' | 'toid' | 'content' | 'sec'>;
  service?: boolean;
};

/** True where the service has nothing to tell but its success. */
export async function saveChatMessage({ message, service = false, token }: SentMessage): Promise<unknown> {
  const { toid, type, content, sec } = message;
  if (!type || !toid) throw new ApiError('消息参数缺失');
  const body: ChatMessageBody = {
    to_uid: toid,
    message_type: type,
    content: String(content),
    duration: wholeSeconds(sec),
  };
  return (await accountPost(chatPath(service, 'messages'), body, '消息发送失败', { token })) ?? true;
}

/** Some hundred messages. */
const FAR_BACK = 5;

/** To the service this may be the reading of what the peer has said. */
export async function isInChat({ toid, content }: LegacySocketMessage, token: string): Promise<boolean> {
  const failed = '聊天记录加载失败';
  for (let page = 1; page <= FAR_BACK; page++) {
    const reply = await accountPost(chatPath(false, 'history'), { toid, page }, failed, { token });
    const rows = asRecords(requirePage(reply, failed).data);
    if (rows.some((row) => row.content === content)) return true;
    if (rows.length === 0) return false;
  }
  return false;
}
