import type { AppConfig } from '@/core/api/app-config';
import type { NumberOrText } from '@/core/api/envelope';
import { asNumber, asRecord, asText, firstText, recordOf } from '@/core/api/readers';
import { type TimelineMessage, isSelfMessage } from '@/core/realtime/messages';

const DEFAULT_SEND_LIMIT = 5;

export const readChatPeerInfo = recordOf({
  toInfo: recordOf({
    nickname: asText,
    avatar: asText,
    /** Null where the service doesn't say. */
    is_online: (value) => (value == null || value === '' ? null : Number(value) === 1),
  }),
  fromInfo: recordOf({ nickname: asText, avatar: asText, gonggao_chat: firstText }),
  configInfo: asRecord,
  /** Whether the two have chatted before; only a plain 0 says no. */
  is_liaoguo: (value) => Number(value ?? 1) !== 0,
});
export type ChatPeerInfo = ReturnType<typeof readChatPeerInfo>;

/** How many messages may go before the peer's first answer. The number 0 means "not set", the text "0" none. */
export const sendLimitOf = ({ siliaoxianzhi }: AppConfig): number => Number(siliaoxianzhi || DEFAULT_SEND_LIMIT);

const asItCame = (value: unknown): NumberOrText | undefined =>
  typeof value === 'string' || typeof value === 'number' ? value : undefined;

const asContent = (value: unknown) => asRecord(value) ?? asText(value);

export const readHistoryMessage: (row: unknown) => TimelineMessage = recordOf({
  id: asItCame,
  message_id: asItCame,
  is_self: (value) => isSelfMessage({ is_self: value === true || asText(value) }),
  type: (value) => asText(value) || 'text',
  content: asContent,
  data: asContent,
  gift: asContent,
  sec: asNumber,
  create_time: asItCame,
  time: asItCame,
});
