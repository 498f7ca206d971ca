import { beginAccountSessionRead, isAccountSessionReadCurrent } from '@/core/account/guard';
import { saveSession } from '@/core/account/session';
import type { UploadSource } from '@/core/api/upload-source';
import { messageSocket } from '@/core/realtime/message-socket';
import {
  type LegacySocketMessage,
  type TimelineMessage,
  createFaceSocketMessage,
  createGiftSocketMessage,
  createImageSocketMessage,
  createTextSocketMessage,
  createVoiceSocketMessage,
} from '@/core/realtime/messages';

import { saveChatMessage, uploadChatImage, uploadChatVoice } from '../api';
import { getGiftResultMoney } from '../gift-message';
import type { SentGift } from '../gift-panel';
import type { Echo } from '../kit/conversation';
import { identityOf } from '../kit/history';
import type { PrivateChat } from './private-chat';
import { readHistoryMessage } from './records';

export type Senders = ReturnType<typeof createSenders>;

/** Every kind goes the same way: an echo at once, then the service, then word to the lists of this app. */
export function createSenders(chat: PrivateChat) {
  const { conversation, peerId, service } = chat;
  // The screen ends with its account, but what it has begun goes on.
  const account = beginAccountSessionRead();
  const token = () => chat.get().session?.loginToken;
  const parties = () => ({ fromid: chat.get().session?.userId ?? '', toid: peerId });

  const addEcho = (name: string, fields: TimelineMessage) =>
    conversation.addEcho({
      id: `${name}-${Date.now()}`,
      message_id: '',
      is_self: true,
      create_time: new Date().toISOString(),
      ...fields,
    });

  async function store(message: LegacySocketMessage, echo: Echo) {
    const stop = messageSocket.on('talkMessage', chat.hearOnceClosed);
    try {
      const stored = await saveChatMessage({ message, token: token(), service });
      echo.markStored(identityOf(readHistoryMessage(stored)));
    } catch (error) {
      // The message itself may have come in place of the answer, or may yet come.
      if (!echo.isStored()) {
        echo.onceStored();
        throw error;
      }
    } finally {
      stop();
    }
    if (isAccountSessionReadCurrent(account)) messageSocket.emit('listMessage', message);
  }

  /**
   * `prepare` uploads what the message needs. An echo that has not reached the service is marked, and `takeBack` lets
   * the user try again.
   */
  async function deliver(
    echo: Echo,
    prepare: () => LegacySocketMessage | Promise<LegacySocketMessage>,
    takeBack?: (echo: Echo) => void,
  ) {
    try {
      await store(await prepare(), echo);
    } catch (error) {
      echo.change({ status: 'failed' });
      if (isAccountSessionReadCurrent(account)) takeBack?.(echo);
      throw error;
    }
  }

  return {
    sendText: async () => {
      const content = conversation.get().draft.trim();
      if (!content || !chat.mayBegin()) return;
      chat.closePanel('emoji', 'gift');
      conversation.setDraft('');
      const message = createTextSocketMessage({ content, ...parties() });
      await conversation.send('消息发送失败', () =>
        deliver(addEcho('local', { type: 'text', content }), () => message, chat.takeBackText),
      );
    },

    sendFace: async (url: string) => {
      if (!url || !chat.mayBegin()) return;
      chat.closePanel('emoji', 'gift');
      await conversation.send('表情发送失败', () =>
        deliver(addEcho('local-face', { type: 'face', content: url, sec: 0 }), () =>
          createFaceSocketMessage({ url, ...parties() }),
        ),
      );
    },

    sendPendingVoice: async () => {
      const clip = chat.get().pendingVoice;
      if (!clip || !chat.hasParties() || !chat.passesLimit()) return;
      const { localUri: uri, seconds: sec } = clip;
      chat.update({ pendingVoice: null });
      chat.closePanel('emoji');
      const work = () => {
        const echo = addEcho('local-voice', { type: 'music', content: uri, sec });
        async function upload() {
          const url = await uploadChatVoice({ uri, token: token() });
          echo.change({ content: url });
          return createVoiceSocketMessage({ url, sec, ...parties() });
        }
        return deliver(echo, upload, () => chat.takeBackClip(clip, echo));
      };
      await conversation.send('语音发送失败', work, 'sendingVoice');
    },

    sendImage: async ({ uri, file, name, type }: UploadSource) => {
      if (!uri || !chat.hasParties() || !chat.passesLimit()) return;
      chat.closePanel('emoji', 'gift', 'voice');
      await conversation.send('图片发送失败', () => {
        const echo = addEcho('local-image', { type: 'image', content: uri, sec: 0, status: 'sending' });
        return deliver(echo, async () => {
          const url = await uploadChatImage({ uri, file, name, type, token: token() });
          echo.change({ content: url, status: 'sent' });
          return createImageSocketMessage({ url, ...parties() });
        });
      });
    },

    /**
     * The gift is paid: no limit holds its message back, nor a chat that has closed meanwhile, and it is
     * never marked as failed, which would invite a second payment.
     */
    sendPaidGift: async ({ gift, sec, result }: SentGift) => {
      const { session } = chat.get();
      if (!session || !chat.hasParties()) return;
      const message = createGiftSocketMessage({ gift, sec, ...parties() });
      await conversation.send('礼物消息发送失败', async () => {
        const money = getGiftResultMoney(result);
        if (money !== null) {
          chat.update({ session: { ...session, money } });
          await saveSession({ ...session, money }).catch(() => {});
        }
        const echo = addEcho('local-gift', { type: 'liwuuser', content: message.content, gift, sec });
        chat.playGift(gift);
        await store(message, echo);
      });
    },
  };
}
