import { onAccountChange } from '@/core/account/account-change';
import { accountSessionGuard } from '@/core/account/guard';
import { getSessionToken } from '@/core/account/session';
import { AppConfigStore } from '@/core/api/app-config';
import { asRecords } from '@/core/api/readers';
import type { Deed } from '@/core/deeds';
import { LoginRequired, errorText } from '@/core/errors';
import { createLoader, failureText, lastFailure, runningStep } from '@/core/loading/loader';
import { setPlatformStorageItem } from '@/core/platform/storage';
import { MessageNoticeMarkers } from '@/core/realtime/message-counts';
import { messageSocket } from '@/core/realtime/message-socket';
import { type LegacySocketMessage, isPrivateMessage } from '@/core/realtime/messages';
import { serviceClock } from '@/core/realtime/service-clock';
import { COUNTED_AFTER_MS, askForMessages, getShownNotices, messageUnread } from '@/core/realtime/unread';
import { createStore } from '@/core/store';

import { getGroupConversations, markAllMessagesRead, markGroupRead } from '../api';
import {
  type GroupConversation,
  type PrivateConversation,
  readGroupConversation,
  readPrivateConversation,
  upsertIncomingPrivateConversation,
} from './conversations';
import { type NoticeType, NoticeTypes } from './notices';
import { countedBy, keepSame } from './same-rows';
import { playPrivateMessageNotificationSound } from './sound';

export type InboxTab = 'private' | 'activity' | 'group' | 'channel';

type Lists = {
  isGuest: boolean;
  chats: PrivateConversation[];
  groups: GroupConversation[];
};

const ALL_NOTICES = Object.values(NoticeTypes);
const OF_A_GUEST: Lists = { isGuest: true, chats: [], groups: [] };

const joinLists = (next: Lists, held: Lists): Lists => ({
  ...next,
  chats: keepSame(next.chats, held.chats),
  groups: keepSame(next.groups, held.groups),
});

const countChat = countedBy<PrivateConversation>(messageUnread.ofPeer);
const countGroup = countedBy<GroupConversation>(messageUnread.ofGroup);

function forgetCounts() {
  messageUnread.clear();
  return OF_A_GUEST;
}

async function askLists(signal: AbortSignal): Promise<Lists> {
  const take = messageUnread.beginRefresh();
  const token = await getSessionToken();
  // The loads of mounting and of the first focus start together: only the later needs to ask.
  if (signal.aborted) return OF_A_GUEST;
  if (!token) return forgetCounts();
  try {
    const [lists, groups] = await Promise.all([askForMessages(token), getGroupConversations({ token })]);
    take({ ...lists, groups });
    return {
      isGuest: false,
      chats: asRecords(lists.chats).map(readPrivateConversation),
      groups: asRecords(groups).map(readGroupConversation),
    };
  } catch (error) {
    if (error instanceof LoginRequired) return forgetCounts();
    throw error;
  }
}

/** The service counts what is newer. */
const writeMessageMarker = (type: NoticeType) =>
  setPlatformStorageItem(MessageNoticeMarkers[type].key, String(Math.ceil(serviceClock.now() / 1000)));

export type Inbox = ReturnType<typeof createInbox>;
export type InboxView = ReturnType<Inbox['get']>;

/** All that the messages tab shows. From `open` until its end it follows the socket. */
export function createInbox() {
  const loader = createLoader<Lists>(accountSessionGuard);
  /** Of marking something read; the next load takes it away. */
  const markFailure = createStore('');
  const view = createStore(look());
  let isOpen = false;
  let reloadTimer: ReturnType<typeof setTimeout> | undefined;
  /** Since the running load began. */
  let hasNews = false;

  function look() {
    const load = loader.get();
    const lists = load.is === 'ready' ? load.data : OF_A_GUEST;
    const failure = lastFailure(load);
    return {
      isLoading: load.is === 'loading' || runningStep(load) === 'first',
      isGuest: failure ? failure.error instanceof LoginRequired : lists.isGuest,
      error: markFailure.get() || failureText(load, '消息加载失败'),
      now: new Date(),
      notices: getShownNotices().map((type) => ({ type, unread: messageUnread.ofNotice(type) })),
      chats: lists.chats.map(countChat),
      groups: lists.groups.map(countGroup),
      totals: { ...messageUnread.getTotals(), channel: 0 },
    };
  }

  const update = () => view.set(look());

  async function load(step: 'first' | 'quiet') {
    hasNews = false;
    const isShown = await loader.load(step, askLists, { join: joinLists });
    if (hasNews) reloadInTurn();
    return isShown;
  }

  function loadMessages({ quiet = false } = {}) {
    if (!isOpen) return;
    markFailure.set('');
    // A quiet load that takes over from a full one keeps its spinner.
    void load(quiet && !view.get().isLoading ? 'quiet' : 'first');
  }

  const reload = () => loadMessages({ quiet: true });

  /** For what others do. A new load ends the one before: somebody who follows and unfollows would let none arrive. */
  function reloadInTurn() {
    if (loader.busy) hasNews = true;
    else reload();
  }

  /** The last call wins: a burst of messages costs one load. */
  function scheduleMessagesRefresh({ localEcho }: LegacySocketMessage) {
    clearTimeout(reloadTimer);
    reloadTimer = setTimeout(reloadInTurn, localEcho ? 0 : COUNTED_AFTER_MS);
  }

  function hearPrivateMessage(message: LegacySocketMessage) {
    if (!isPrivateMessage(message)) return;
    scheduleMessagesRefresh(message);
    if (message.localEcho) return;
    void playPrivateMessageNotificationSound();
    if (!message.fromid) return;
    loader.change((lists) => ({ ...lists, chats: upsertIncomingPrivateConversation(lists.chats, message) }));
  }

  const markings: Record<InboxTab, () => Promise<void>> = {
    async private() {
      await markAllMessagesRead();
      messageUnread.markRead('chats');
    },
    async activity() {
      await Promise.all(ALL_NOTICES.map(writeMessageMarker));
      messageUnread.markRead('notices');
    },
    async group() {
      const named = view.get().groups.filter(({ id }) => id);
      await Promise.allSettled(named.map(({ id }) => markGroupRead({ groupId: id })));
      messageUnread.markRead('groups');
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
        messageUnread.subscribe(update),
        messageSocket.on('listMessage', hearPrivateMessage),
        messageSocket.on('groupMessage', scheduleMessagesRefresh),
        messageSocket.on('groupMemberChanged', reloadInTurn),
        messageSocket.on('preferredMsg', reloadInTurn),
        // What came while the connection was down had no frame.
        messageSocket.on('sessionConnected', reload),
        onAccountChange(loadMessages),
      ];
      loadMessages();
      messageSocket.connect().catch(() => {});
      return () => {
        isOpen = false;
        for (const stop of stops) stop();
        clearTimeout(reloadTimer);
        loader.stop();
      };
    },

    /** Resolves with whether the reading was stored. */
    readNotices: async (type: NoticeType) => {
      messageUnread.markRead('notices', type);
      try {
        await writeMessageMarker(type);
        return isOpen;
      } catch (error) {
        reload();
        markFailure.set(errorText(error, '消息已读状态保存失败'));
        return false;
      }
    },

    onShow: { get: loader.get, readAgain: () => load('quiet') },

    markRead: (tab: InboxTab): Deed<void> => ({
      send: markings[tab],
      take: reload,
      isDone: () => view.get().totals[tab] === 0,
      isHarmless: true,
      failed: '清空未读失败',
    }),
    /** Takes the place of the lists until the next load. */
    showFailure: markFailure.set,
  };
}
