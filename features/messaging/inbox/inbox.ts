import { Platform } from 'react-native';

import { onAccountChange } from '@/core/account/account-change';
import { accountSessionGuard } from '@/core/account/guard';
import { getSessionToken } from '@/core/account/session';
import { AppConfigStore, shouldShowSocialMessageShortcuts } from '@/core/api/app-config';
import { asNumber, asRecords, firstText } from '@/core/api/readers';
import { errorText } from '@/core/errors';
import { createLoader, failureText, lastFailure, runningStep } from '@/core/loading/loader';
import { setPlatformStorageItem } from '@/core/platform/storage';
import { messageSocket } from '@/core/realtime/message-socket';
import { type LegacySocketMessage, isPrivateMessage } from '@/core/realtime/messages';
import {
  MessageNoticeMarkers,
  getGroupConversations,
  getMessageCounts,
  getPrivateConversations,
  markAllMessagesRead,
  markGroupRead,
} from '@/core/realtime/messaging';
import {
  getViewedPrivateConversationIds,
  isPrivateConversationActive,
  markPrivateConversationViewed,
  subscribeToViewedConversations,
} from '@/core/realtime/read-store';
import {
  COUNTED_AFTER_MS,
  decrementMessageUnreadCount,
  readMessageMarkers,
  setGroupUnreadCount,
  setMessageUnreadCount,
} from '@/core/realtime/unread';
import { createStore } from '@/core/store';
import { isLoginRequiredError } from '@/shell/access/login-required';

import {
  type Conversation,
  type GroupConversation,
  type PrivateConversation,
  getPrivateUnread,
  readGroupConversation,
  readPrivateConversation,
  upsertIncomingPrivateConversation,
} from './conversations';
import { type NoticeType, NoticeTypes } from './notices';
import { playPrivateMessageNotificationSound } from './sound';

export type InboxTab = 'private' | 'activity' | 'group' | 'channel';

type Lists = {
  isGuest: boolean;
  /** Of the notices, by their type. */
  counts: number[];
  chats: PrivateConversation[];
  groups: GroupConversation[];
};

const ALL_NOTICES = Object.values(NoticeTypes);
const OF_A_GUEST: Lists = { isGuest: true, counts: [], chats: [], groups: [] };

async function askLists(signal: AbortSignal): Promise<Lists> {
  const token = await getSessionToken();
  // The loads of mounting and of the first focus start together: only the later needs to ask.
  if (!token || signal.aborted) return OF_A_GUEST;
  try {
    const markers = await readMessageMarkers();
    const [counts, chats, groups] = await Promise.all([
      getMessageCounts({ token, markers }),
      getPrivateConversations({ token }),
      getGroupConversations({ token }),
    ]);
    return {
      isGuest: false,
      counts: MessageNoticeMarkers.map(({ count }) => asNumber(counts[count])),
      chats: asRecords(chats).map(readPrivateConversation),
      groups: asRecords(groups).map(readGroupConversation),
    };
  } catch (error) {
    if (isLoginRequiredError(error)) return OF_A_GUEST;
    throw error;
  }
}

const writeMessageMarker = (type: NoticeType) =>
  setPlatformStorageItem(MessageNoticeMarkers[type].key, String(Math.round(Date.now() / 1000)));

const asRead = <Row extends Conversation>(row: Row): Row => ({ ...row, unread: 0 });
const sumUnread = (rows: { unread: number }[]) => rows.reduce((sum, { unread }) => sum + unread, 0);

export type Inbox = ReturnType<typeof createInbox>;
export type InboxView = ReturnType<Inbox['get']>;

/** All that the messages tab shows. From `open` until its end it follows the socket and keeps the app's badge. */
export function createInbox() {
  const loader = createLoader<Lists>(accountSessionGuard);
  /** How many messages each peer has sent since the chat was last read: the service counts them late. */
  const arrived = new Map<string, number>();
  /** Of marking something read; the next load takes it away. */
  const markFailure = createStore('');
  const view = createStore(look());
  let isOpen = false;
  let reloadTimer: ReturnType<typeof setTimeout> | undefined;

  function look() {
    const load = loader.get();
    const lists = load.is === 'ready' ? load.data : OF_A_GUEST;
    const failure = lastFailure(load);
    const viewed = getViewedPrivateConversationIds();
    const showsSocial = shouldShowSocialMessageShortcuts(AppConfigStore.getAppConfig(), Platform.OS);
    const notices = (showsSocial ? ALL_NOTICES : [NoticeTypes.system]).map((type) => ({
      type,
      unread: lists.counts[type] ?? 0,
    }));
    const chats = lists.chats.map((chat) => ({
      ...chat,
      unread: getPrivateUnread(chat, arrived, viewed),
    }));
    return {
      isLoading: load.is === 'loading' || runningStep(load) === 'first',
      isGuest: failure ? isLoginRequiredError(failure.error) : lists.isGuest,
      error: markFailure.get() || failureText(load, '消息加载失败'),
      now: new Date(),
      notices,
      chats,
      groups: lists.groups,
      totals: { private: sumUnread(chats), activity: sumUnread(notices), group: sumUnread(lists.groups), channel: 0 },
    };
  }

  function setBadge() {
    const { totals } = view.get();
    setGroupUnreadCount(totals.group);
    setMessageUnreadCount(totals.private + totals.activity + totals.group);
  }

  function update() {
    view.set(look());
    // Without lists there is no sum: the shell's own count stands.
    if (loader.get().is === 'ready') setBadge();
  }

  const change = (edit: (lists: Lists) => Partial<Lists>) => loader.change((lists) => ({ ...lists, ...edit(lists) }));

  function loadMessages({ quiet = false } = {}) {
    if (!isOpen) return;
    markFailure.set('');
    // A quiet load that takes over from a full one keeps its spinner.
    void loader.load(quiet && !view.get().isLoading ? 'quiet' : 'first', askLists);
  }

  const reload = () => loadMessages({ quiet: true });

  /** The last call wins: a burst of messages costs one load. */
  function scheduleMessagesRefresh({ localEcho }: LegacySocketMessage) {
    clearTimeout(reloadTimer);
    reloadTimer = setTimeout(reload, localEcho ? 0 : COUNTED_AFTER_MS);
  }

  /** Wherever the chat was opened from: its old count must not come back with the peer's next message. */
  function forgetViewedCounts() {
    const viewed = getViewedPrivateConversationIds();
    for (const id of viewed) arrived.delete(id);
    change(({ chats }) => ({ chats: chats.map((chat) => (viewed.has(chat.id) ? asRead(chat) : chat)) }));
  }

  function hearPrivateMessage(message: LegacySocketMessage) {
    if (!isPrivateMessage(message)) return;
    scheduleMessagesRefresh(message);
    if (message.localEcho) return;
    void playPrivateMessageNotificationSound();
    const sender = firstText(message.fromid);
    if (!sender) return;
    if (!isPrivateConversationActive(sender)) arrived.set(sender, (arrived.get(sender) ?? 0) + 1);
    change(({ chats }) => ({ chats: upsertIncomingPrivateConversation(chats, message) }));
  }

  const markings: Record<InboxTab, () => Promise<void>> = {
    async private() {
      await markAllMessagesRead();
      arrived.clear();
      change(({ chats }) => ({ chats: chats.map(asRead) }));
    },
    async activity() {
      await Promise.all(ALL_NOTICES.map(writeMessageMarker));
      change(() => ({ counts: [] }));
    },
    async group() {
      const named = view.get().groups.filter(({ id }) => id);
      await Promise.allSettled(named.map(({ id }) => markGroupRead({ groupId: id })));
      change(({ groups }) => ({ groups: groups.map(asRead) }));
    },
    async channel() {},
  };

  return {
    get: view.get,
    subscribe: view.subscribe,
    loadMessages,

    /** Returns its own end. */
    open: () => {
      isOpen = true;
      const stops = [
        loader.subscribe(update),
        markFailure.subscribe(update),
        AppConfigStore.subscribe(update),
        subscribeToViewedConversations(forgetViewedCounts),
        messageSocket.on('listMessage', hearPrivateMessage),
        messageSocket.on('groupMessage', scheduleMessagesRefresh),
        messageSocket.on('groupMemberChanged', reload),
        messageSocket.on('preferredMsg', reload),
        // What came while the connection was down had no frame.
        messageSocket.on('sessionConnected', reload),
        // The screen goes only with the next drawing; until then its sum would stand in the badge.
        onAccountChange(() => {
          arrived.clear();
          loadMessages();
          setBadge();
        }),
      ];
      setBadge();
      loadMessages();
      messageSocket.connect().catch(() => {});
      return () => {
        isOpen = false;
        for (const stop of stops) stop();
        clearTimeout(reloadTimer);
        loader.stop();
      };
    },

    markPrivateConversationRead: (peerId: string) => {
      markPrivateConversationViewed(peerId);
      forgetViewedCounts();
    },

    /** Resolves with whether the reading was stored. */
    readNotices: async (type: NoticeType) => {
      // A reply that was asked for earlier would bring the count back.
      loader.stop();
      decrementMessageUnreadCount(view.get().notices.find((notice) => notice.type === type)?.unread ?? 0);
      change(({ counts }) => ({ counts: counts.map((count, index) => (index === type ? 0 : count)) }));
      try {
        await writeMessageMarker(type);
        return isOpen;
      } catch (error) {
        reload();
        markFailure.set(errorText(error, '消息已读状态保存失败'));
        return false;
      }
    },

    /** Resolves with whether the tab was marked. */
    readTab: async (tab: InboxTab) => {
      if (!view.get().isLoading) loader.stop();
      try {
        await markings[tab]();
        reload();
        return true;
      } catch (error) {
        markFailure.set(errorText(error, '清空未读失败'));
        return false;
      }
    },
  };
}
