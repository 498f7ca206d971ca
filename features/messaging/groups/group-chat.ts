import type { SessionRecord } from '@/core/account/session';
import { asRecord, asText } from '@/core/api/readers';
import { singleFlight } from '@/core/async';
import { errorText } from '@/core/errors';
import { messageSocket } from '@/core/realtime/message-socket';
import { type LegacySocketMessage, type TimelineMessage, normalizeIncomingMessage } from '@/core/realtime/messages';
import type { GroupMemberChange } from '@/core/realtime/server-messages';
import { createStore } from '@/core/store';

import { getGroupHistory, getGroupInfo, markGroupRead, saveGroupMessage } from '../api';
import { watchComposition } from '../kit/composition';
import { createConversation } from '../kit/conversation';
import { awaitUnsentText, handBackText } from '../kit/unsent-texts';
import { normalizeGroupHistoryMessage, readGroupInfo } from './records';

const ENTRY_FAILED = '群聊加载失败';

const SHUT_OUT = new Map<unknown, string>([
  ['kick', '你已被移出该群聊'],
  ['reject', '你已无法访问该群聊'],
  ['dissolve', '你已无法访问该群聊'],
]);

/** The chat of one group, without a screen. A text is shown once the service has it: there is no echo. */
export function createGroupChat(groupId: string) {
  let token = '';
  let selfId = '';
  let stage: 'closed' | 'entering' | 'entered' = 'closed';
  const chatKey = `group ${groupId}`;

  /** Empty until the group's record has come. */
  const title = createStore('');
  const conversation = createConversation({
    askPage: (page) => getGroupHistory({ groupId, page, token }),
    readRow: (row) => normalizeGroupHistoryMessage(row, selfId),
    enter: () => enter(),
    hearOwn: (hear) =>
      messageSocket.on('groupMessage', (message) => {
        if (message.group_id === groupId && message.localEcho) hear(normalizeIncomingMessage(message));
      }),
    onNews: () => markRead(),
  });

  const sendReadMark = () => markGroupRead({ groupId, token }).catch(() => {});
  const markRead = () => conversation.whenSeen(sendReadMark);

  /** Never queued: a join could go out after the chat has closed. Each new connection joins by itself. */
  const command = (action: string) =>
    messageSocket.sendCommand(action, { group_id: groupId }, { queueWhenClosed: false });

  function join() {
    if (stage === 'entered') command('group.join');
  }

  function rejoin() {
    join();
    void conversation.catchUp();
    if (stage !== 'entered') void enter();
  }

  const enter = singleFlight(async () => {
    messageSocket.connect().catch(() => {});
    const [hasHistory, group] = await Promise.all([
      conversation.load(ENTRY_FAILED),
      getGroupInfo({ groupId, token }).then(readGroupInfo, (error: unknown) =>
        conversation.setError(errorText(error, ENTRY_FAILED)),
      ),
    ]);
    if (stage === 'closed' || !hasHistory || !group) return;
    stage = 'entered';
    title.set(group.title);
    markRead();
    join();
  });

  /** An own text comes twice, as the reply and over the socket, in either order. */
  function show(message: TimelineMessage) {
    if (conversation.receive(message)) conversation.toEnd();
  }

  function receive(message: LegacySocketMessage) {
    if (message.group_id !== groupId) return;
    show(normalizeIncomingMessage(message));
    markRead();
  }

  return {
    conversation,
    title,

    /** At each gain of focus; returns its loss. A second chat of this group may have lain on top, and left it. */
    focus: () => {
      if (stage === 'entering') void enter();
      join();
      return conversation.uncover();
    },

    /** Loads and listens; returns the end of both. */
    open: (session: SessionRecord, onShutOut: (why: string) => void) => {
      token = session.loginToken;
      selfId = asText(session.userId);
      stage = 'entering';
      void enter();

      function hearOfChange({ group_id, target_uid, action }: GroupMemberChange) {
        const why = SHUT_OUT.get(action);
        if (!why || group_id !== groupId || target_uid !== selfId) return;
        // Whatever lies over the chat is the user's, and may be half-written.
        conversation.whenSeen(() => onShutOut(why));
      }
      const listeners = [
        messageSocket.on('groupMessage', receive),
        messageSocket.on('groupMemberChanged', hearOfChange),
        messageSocket.on('sessionConnected', rejoin),
        awaitUnsentText(chatKey, conversation, { isSeen: false }),
      ];
      return () => {
        stage = 'closed';
        conversation.close();
        for (const stop of listeners) stop();
        command('group.leave');
      };
    },

    loadOlder: () => conversation.loadOlder('历史消息加载失败'),

    send: async () => {
      const { draft, sending } = conversation.get();
      const content = draft.trim();
      if (!content || sending || stage === 'closed') return;
      const own = { type: 'text', content, is_self: true, message_id: '', create_time: new Date().toISOString() };
      const echo = conversation.addEcho(own, { isSeen: false });
      const endComposition = watchComposition();
      const end = await conversation.deliver(echo, {
        send: async () => {
          const stored = asRecord(await saveGroupMessage({ token, message: { groupId, type: 'text', content } }));
          if (stored) show(normalizeGroupHistoryMessage(stored, selfId));
        },
        failed: '群聊消息发送失败',
        handBack: () => handBackText(chatKey, conversation, echo),
      });
      await endComposition();
      if (end?.is === 'done') conversation.dropFromDraft(content);
    },
  };
}
