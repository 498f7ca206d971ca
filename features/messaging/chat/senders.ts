/*
 * Builds the send functions of one private chat. Text, faces, clips and pictures each check that
 * sending is allowed, add an echo to the timeline, and hand `deliver` a step that prepares the
 * socket message, with an upload where one is needed. `deliver` saves the message through the
 * service, names the echo after the answer, and then tells the message lists. Paid gifts take
 * their own path through `deliverPrivateGiftMessage` and skip those checks.
 */
import type { UploadSource } from '@/core/api/upload-source';
import { messageSocket } from '@/core/realtime/message-socket';
import {
  type LegacySocketMessage,
  type TimelineMessage,
  createFaceSocketMessage,
  createImageSocketMessage,
  createTextSocketMessage,
  createVoiceSocketMessage,
} from '@/core/realtime/messages';

import { saveChatMessage, uploadChatImage, uploadChatVoice } from '../api';
import { type SentGift, deliverPrivateGiftMessage } from '../gift-payment';
import type { Echo } from '../kit/conversation';
import { identityOf } from '../kit/history';
import type { PrivateChat } from './private-chat';
import { readHistoryMessage } from './records';

export type Senders = ReturnType<typeof createSenders>;

/**
 * Reads the service's answer as if it were a history row, so the echo gets the same identity that
 * the stored message has in the history.
 */
const nameEcho = (echo: Echo, answer: unknown) => echo.markStored(identityOf(readHistoryMessage(answer)));

/** Every kind goes the same way: an echo at once, then the service, then word to the lists of this app. */
export function createSenders(chat: PrivateChat) {
  const { conversation, peerId, service } = chat;
  // The session is read at each call, not once at creation, so these long-lived functions use the
  // login of the moment.
  const token = () => chat.get().session?.loginToken;
  const parties = () => ({ fromid: chat.get().session?.userId ?? '', toid: peerId });

  // `fields` is spread last and may override the defaults. The id is local, such as 'local-face-'
  // plus the milliseconds, and `message_id` stays empty until the service has answered.
  const addEcho = (name: string, fields: TimelineMessage) =>
    conversation.addEcho({
      id: `${name}-${Date.now()}`,
      message_id: '',
      is_self: true,
      create_time: new Date().toISOString(),
      ...fields,
    });

  /** `prepare` uploads what the message needs. */
  async function deliver(
    echo: Echo,
    prepare: () => Promise<LegacySocketMessage>,
    how: { failed: string; mark?: 'sendingVoice'; handBack?: () => void },
  ) {
    const end = await conversation.deliver(echo, {
      ...how,
      prepare,
      // Returns the socket message and not the service's answer, because `end.result` is what goes
      // to the lists below. If saving throws, the echo is not marked as stored.
      send: async (message) => {
        nameEcho(echo, await saveChatMessage({ message, token: token(), service }));
        return message;
      },
    });
    // Where the message itself came first, the lists have heard of it.
    if (end?.is === 'done' && end.result) messageSocket.emit('listMessage', end.result);
  }

  return {
    sendText: async () => {
      const content = conversation.get().draft.trim();
      // The draft is emptied only after these checks, so a refused text stays in the field.
      if (!content || !chat.mayBegin()) return;
      chat.closePanel('emoji', 'gift');
      conversation.setDraft('');
      const echo = addEcho('local', { type: 'text', content });
      await deliver(echo, async () => createTextSocketMessage({ content, ...parties() }), {
        failed: '消息发送失败',
        // The field is already empty by the time a send can fail, so the chat gets the echo back
        // to recover the text from.
        handBack: () => chat.handBackText(echo),
      });
    },

    sendFace: async (url: string) => {
      if (!url || !chat.mayBegin()) return;
      chat.closePanel('emoji', 'gift');
      const echo = addEcho('local-face', { type: 'face', content: url, sec: 0 });
      await deliver(echo, async () => createFaceSocketMessage({ url, ...parties() }), { failed: '表情发送失败' });
    },

    sendPendingVoice: async () => {
      const clip = chat.get().pendingVoice;
      if (!clip || !chat.hasParties() || !chat.passesLimit()) return;
      const { localUri: uri, seconds: sec } = clip;
      // Cleared before the upload starts, so a second press on confirm finds no clip and returns.
      // On failure `handBack` returns the clip to the chat.
      chat.update({ pendingVoice: null });
      chat.closePanel('emoji');
      const echo = addEcho('local-voice', { type: 'music', content: uri, sec });
      async function upload() {
        const url = await uploadChatVoice({ uri, token: token() });
        // The echo plays from the local file until the upload is done, then points to the uploaded
        // address.
        echo.change({ content: url });
        return createVoiceSocketMessage({ url, sec, ...parties() });
      }
      await deliver(echo, upload, {
        failed: '语音发送失败',
        mark: 'sendingVoice',
        handBack: () => chat.handBackClip(clip, echo),
      });
    },

    sendImage: async ({ uri, file, name, type }: UploadSource) => {
      // Asks for parties and limit directly and not through `mayBegin()`, which the composer has
      // already passed before picking.
      if (!uri || !chat.hasParties() || !chat.passesLimit()) return;
      chat.closePanel('emoji', 'gift', 'voice');
      const echo = addEcho('local-image', { type: 'image', content: uri, sec: 0, status: 'sending' });
      async function upload() {
        const url = await uploadChatImage({ uri, file, name, type, token: token() });
        // The status turns to 'sent' once the upload is done, before the message itself is saved.
        echo.change({ content: url, status: 'sent' });
        return createImageSocketMessage({ url, ...parties() });
      }
      await deliver(echo, upload, { failed: '图片发送失败' });
    },

    /**
     * The gift is paid: no limit holds its message back, nor a chat that has closed meanwhile, and it is
     * never marked as failed, which would invite a second payment.
     */
    sendPaidGift: async (sent: SentGift) => {
      const { gift, sec, message } = sent;
      const echo = addEcho('local-gift', { type: 'liwuuser', content: message.content, gift, sec });
      // The animation starts without waiting for the delivery. With no answer, the echo just stays
      // under its local id.
      chat.playGift(gift);
      const answer = await deliverPrivateGiftMessage(sent);
      if (answer) nameEcho(echo, answer);
    },
  };
}
