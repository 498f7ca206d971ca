import { type SessionRecord, readSession } from '@/core/account/session';
import { AppConfigStore, refreshAppConfig } from '@/core/api/app-config';
import { singleFlight, wait } from '@/core/async';
import { errorText, isLostAnswer } from '@/core/errors';
import { messageSocket } from '@/core/realtime/message-socket';
import {
  CHAT_MESSAGE_TYPES,
  type LegacySocketMessage,
  type TimelineMessage,
  isSelfMessage,
  isSocketMessageForActiveConversation,
  normalizeIncomingMessage,
} from '@/core/realtime/messages';
import { sendOwedMessages } from '@/core/realtime/owed-messages';
import {
  clearActivePrivateConversationPeer,
  markPrivateConversationViewed,
  setActivePrivateConversationPeer,
} from '@/core/realtime/unread';
import { createStore, updaterOf } from '@/core/store';
import type { RecordedClip } from '@/ui/media/voice-recording';

import { getChatHistory, getChatPeerInfo, markChatMessageRead } from '../api';
import { type GiftMessagePayload, createGiftHydrator } from '../gift-message';
import { type Echo, createConversation } from '../kit/conversation';
import { awaitUnsentText, handBackText } from '../kit/unsent-texts';
import { type ChatPeerInfo, readChatPeerInfo, readHistoryMessage, sendLimitOf } from './records';

const HISTORY_FAILED = '聊天记录加载失败';
const PEER_AGAIN_MS = 5000;

/** What stands in the place of the keyboard, or over the chat: never two of them. */
export type Panel = 'voice' | 'emoji' | 'gift' | 'report';

type PrivateChatState = {
  session: SessionRecord | null;
  peerInfo: ChatPeerInfo | null;
  /** The send limit does not apply. */
  mayChatFreely: boolean;
  /** The limit has refused something; its notice stays. */
  wasRefused: boolean;
  /** Messages of other people since the chat was opened. */
  fromOthers: number;
  panel: Panel | null;
  pendingVoice: RecordedClip | null;
  giftEffect: (GiftMessagePayload & { animationKey: string }) | null;
};

export type PrivateChat = ReturnType<typeof createPrivateChat>;

/** The chat with one person or with customer service, without a screen: opening, receiving and the send limit. */
export function createPrivateChat({ peerId, service }: { peerId: string; service: boolean }) {
  const conversation = createConversation({
    askPage: (page) => getChatHistory({ toid: peerId, page, service }),
    readRow: readHistoryMessage,
    enter: () => enter(),
    hearOwn: (hear) =>
      messageSocket.on('talkMessage', (message) => {
        if (message.localEcho && belongsHere(message)) hear(normalizeIncomingMessage(message));
      }),
    onNews: () => liftLimit(),
  });
  const state = createStore<PrivateChatState>({
    session: null,
    peerInfo: null,
    mayChatFreely: true,
    wasRefused: false,
    fromOthers: 0,
    panel: null,
    pendingVoice: null,
    giftEffect: null,
  });
  const update = updaterOf(state);
  const chatKey = service ? 'service' : peerId;
  let isOpen = false;
  let answers = 0;
  let lastHeardAt: LegacySocketMessage['time'];

  const config = () => state.get().peerInfo?.configInfo ?? AppConfigStore.getAppConfig();

  function isBlocked() {
    if (state.get().mayChatFreely) return false;
    const own = conversation.get().messages.filter((message) => isSelfMessage(message) && message.status !== 'failed');
    return own.length >= sendLimitOf(config());
  }

  /** The limit's test before a send; a refusal brings up its notice. */
  function passesLimit() {
    if (isBlocked()) update({ wasRefused: true });
    return !isBlocked();
  }

  const isSending = () => conversation.get().sending || conversation.get().sendingVoice;
  const hasParties = () => !!state.get().session?.userId && !!peerId;

  /** Page 1 and the peer's record, which counts once all has ended: its configuration is the one that stays. */
  const load = singleFlight(async (session: SessionRecord, failed: string, beside?: Promise<unknown>) => {
    const { userId, loginToken } = session;
    const answersBefore = answers;
    const history = conversation.load(HISTORY_FAILED);
    const asked = getChatPeerInfo({ toid: peerId, fromid: userId, token: loginToken, service }).then(
      readChatPeerInfo,
      (error: unknown) => {
        conversation.setError(errorText(error, failed));
        if (isLostAnswer(error)) void askAgain();
      },
    );
    const [peerInfo] = await Promise.all([asked, history, beside]);
    if (!isOpen || !peerInfo) return false;
    if (peerInfo.configInfo) AppConfigStore.setAppConfig(peerInfo.configInfo);
    // An answer that came meanwhile is the fresher word.
    update({ peerInfo, mayChatFreely: peerInfo.is_liaoguo || answers > answersBefore, wasRefused: false });
    // One for this peer may have waited until the chat was read.
    if (!service) void sendOwedMessages();
    return true;
  });

  async function enter(beside?: Promise<unknown>) {
    const { session } = state.get();
    if (session?.loginToken && peerId) await load(session, '聊天用户信息加载失败', beside);
  }

  /** Nobody should write for long to a peer without a name. Where page 1 is missing too, that offers another try. */
  async function askAgain() {
    await wait(PEER_AGAIN_MS);
    if (isOpen && !state.get().peerInfo && !conversation.get().hasFailed) conversation.whenSeen(enter);
  }

  async function bootstrapChat(askForLogin: () => void) {
    const session = await readSession().catch(() => null);
    if (!isOpen) return;
    update({ session });
    if (!session?.loginToken) {
      conversation.giveUp();
      return askForLogin();
    }
    if (!peerId) return conversation.giveUp('聊天对象无效');
    messageSocket.connect().catch(() => {});
    await enter(refreshAppConfig().catch(() => {}));
  }

  function playGift(gift: GiftMessagePayload | null) {
    if (gift) update({ giftEffect: { ...gift, animationKey: `${Date.now()}-${Math.random()}` } });
  }

  const hydrateGiftAnimationPayload = createGiftHydrator();
  const playGiftOf = async (message: TimelineMessage) => playGift(await hydrateGiftAnimationPayload(message));

  /** Also what was sent from another screen or device. */
  const belongsHere = (message: LegacySocketMessage) =>
    message.localEcho
      ? message.toid === peerId
      : isSocketMessageForActiveConversation({ message, peerId, isServiceChat: service });

  function liftLimit() {
    answers += 1;
    update({ mayChatFreely: true, wasRefused: false });
  }

  /** The peer's record is of the moment in which the chat was opened; whoever speaks has come since. */
  function seeOnline() {
    const { peerInfo } = state.get();
    if (peerInfo?.toInfo.is_online !== false) return;
    update({ peerInfo: { ...peerInfo, toInfo: { ...peerInfo.toInfo, is_online: true } } });
  }

  /** Only in sight: the service may take a request for the history as the reading of it. */
  function catchUp() {
    void conversation.catchUp();
    if (!state.get().peerInfo) void enter();
  }

  function markRead() {
    markPrivateConversationViewed(peerId);
    if (!service) markChatMessageRead({ toid: peerId, time: lastHeardAt }).catch(() => {});
  }

  function receive(message: LegacySocketMessage) {
    // A notice may name the peer as its sender too.
    if (message.type === 'alltype' || !belongsHere(message)) return;
    const item = normalizeIncomingMessage(message);
    conversation.setError('');
    if (message.localEcho) return void conversation.receive(item);
    if (conversation.receive(item)) conversation.countBelow();
    liftLimit();
    seeOnline();
    if (item.type === 'liwuuser') void playGiftOf(item);
    lastHeardAt = message.time;
    conversation.whenSeen(markRead);
  }

  function countOthers(message: LegacySocketMessage) {
    if (message.localEcho || !CHAT_MESSAGE_TYPES.has(message.type) || belongsHere(message)) return;
    update({ fromOthers: state.get().fromOthers + 1 });
  }

  return {
    peerId,
    service,
    conversation,

    get: state.get,
    subscribe: state.subscribe,
    update,
    isBlocked,
    passesLimit,
    hasParties,
    playGift,
    playGiftOf,
    isOpen: () => isOpen,

    /** The tests before anything new is begun: a text, an emoji, a picture, a recording, a gift. */
    mayBegin: () => hasParties() && !isSending() && passesLimit(),

    closePanel: (...panels: Panel[]) => {
      if (panels.some((panel) => panel === state.get().panel)) update({ panel: null });
    },

    handBackText: (echo: Echo) => handBackText(chatKey, conversation, echo),

    /** A clip that failed can be sent again, unless it turns out to have arrived. */
    handBackClip: (clip: RecordedClip, echo: Echo) => {
      if (!isOpen || state.get().pendingVoice) return;
      update({ pendingVoice: clip });
      echo.onceStored(() => {
        if (state.get().pendingVoice === clip) update({ pendingVoice: null });
      });
    },

    /** Loads and listens; returns the end of both. */
    open: (askForLogin: () => void) => {
      isOpen = true;
      void bootstrapChat(askForLogin);
      const listeners = [
        messageSocket.on('talkMessage', receive),
        messageSocket.on('listMessage', countOthers),
        messageSocket.on('sessionConnected', () => conversation.whenSeen(catchUp)),
        awaitUnsentText(chatKey, conversation),
      ];
      return () => {
        isOpen = false;
        conversation.close();
        for (const stop of listeners) stop();
      };
    },

    /** At each gain of focus; returns its loss. What a covered chat hears counts as unread. */
    focus: () => {
      setActivePrivateConversationPeer(peerId);
      markPrivateConversationViewed(peerId);
      const cover = conversation.uncover();
      return () => {
        cover();
        clearActivePrivateConversationPeer(peerId);
      };
    },

    /** Tells whether the peer's record came. */
    refresh: async () => {
      const session = await readSession().catch(() => null);
      return isOpen && !!session?.loginToken && !!peerId && load(session, '聊天状态刷新失败');
    },

    loadOlder: () => conversation.loadOlder(HISTORY_FAILED),
  };
}
