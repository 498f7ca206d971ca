import { Platform } from 'react-native';

import { onAccountChange } from '@/core/account/account-change';
import { getSessionToken } from '@/core/account/session';
import { shouldShowSocialMessageShortcuts } from '@/core/api/app-config';
import { type Fields, asNumber, asRecords, firstText } from '@/core/api/readers';
import { getPlatformStorageItem } from '@/core/platform/storage';
import { createStore, updaterOf, useStore } from '@/core/store';

import { MessageNoticeMarkers, getMessageCounts, getPrivateConversations } from './message-counts';

/** Long enough for the service to have counted a message that the socket already brought. */
export const COUNTED_AFTER_MS = 2000;

/** Whoever walks from tab to tab needs no new count at each. */
const FRESH_MS = 5000;

/** The names under which a conversation may tell its count. */
const UNREAD_FIELDS = ['unread', 'no_read', 'noread', 'noRead', 'unread_num', 'unreadNum'];

export const getConversationPeerId = (chat: Fields): string => firstText(chat.toid, chat.fromid);
export const getGroupId = (group: Fields): string => firstText(group.id, group.group_id);

const wholeCount = (value: unknown) => Math.max(0, Math.floor(asNumber(value)));
const readUnread = (chat: Fields) => wholeCount(UNREAD_FIELDS.map((name) => chat[name]).find((count) => count != null));

/** These types index `MessageNoticeMarkers`. On iOS all but the system's wait until the service lets them show. */
export const getShownNotices = (): readonly (0 | 1 | 2 | 3)[] =>
  shouldShowSocialMessageShortcuts(undefined, Platform.OS) ? [0, 1, 2, 3] : [2];

/** What is known of a private chat's unread messages. */
type Chat = {
  /** The service's last count. */
  told: number;
  /** How many of those were read here: the service may hear of it late, or never. */
  read: number;
  /** What the socket has brought since the chat was last looked at: the service counts it late. */
  arrived: number;
  arrivedAt: number;
  /** Looked at since its last message: whatever the service counts is read. */
  isViewed: boolean;
};

const NEW_CHAT: Chat = { told: 0, read: 0, arrived: 0, arrivedAt: 0, isViewed: false };

const unreadIn = ({ isViewed, arrived, told, read }: Chat) => (isViewed ? 0 : Math.max(arrived, told - read));

/** The service's lists as it sent them. Only the messages tab asks for the groups. */
type Lists = { notices: Fields; chats: unknown[]; groups?: unknown[] };

type Counts = { notices: number[]; chats: Map<string, Chat>; groups: Map<string, number> };

const NOTHING: Counts = { notices: [], chats: new Map(), groups: new Map() };

const sum = (counts: Iterable<number>) => [...counts].reduce((total, count) => total + count, 0);

function countBy(rows: unknown[], idOf: (row: Fields) => string) {
  const counts = new Map<string, number>();
  for (const row of asRecords(rows)) counts.set(idOf(row), (counts.get(idOf(row)) ?? 0) + readUnread(row));
  return counts;
}

/**
 * All that the user has not read, by notice type, peer and group. The tab bar's badge and the messages tab both show
 * what stands here.
 */
export function createMessageUnreadState() {
  const state = createStore(NOTHING);
  const update = updaterOf(state);
  let lastAsked = 0;
  /** Of each list, the earliest request whose answer still counts. */
  let awaited = { notices: 0, chats: 0, groups: 0 };
  let activePeer = '';
  let answeredAt = 0;

  const chatWith = (peerId: unknown) => state.get().chats.get(firstText(peerId)) ?? NEW_CHAT;

  function changeChat(peerId: unknown, change: Partial<Chat>) {
    const id = firstText(peerId);
    if (id) update({ chats: new Map(state.get().chats).set(id, { ...chatWith(id), ...change }) });
  }

  const markPrivateConversationViewed = (peerId: unknown) =>
    changeChat(peerId, { isViewed: true, read: chatWith(peerId).told, arrived: 0 });

  const isPrivateConversationActive = (peerId: unknown) => activePeer !== '' && activePeer === firstText(peerId);

  function readChats(rows: unknown[], askedAt: number) {
    const counts = countBy(rows, getConversationPeerId);
    const known = new Set([...state.get().chats.keys(), ...counts.keys()]);
    const chats = [...known].map((id): [string, Chat] => {
      const chat = chatWith(id);
      const told = counts.get(id) ?? 0;
      const isCounted = askedAt - chat.arrivedAt >= COUNTED_AFTER_MS;
      // Had the service not heard of the reading, it would count what was read and what has come since.
      const isHeardOf = told < chat.read + (isCounted ? chat.arrived : 0);
      const read = chat.isViewed ? told : isHeardOf ? 0 : chat.read;
      return [id, { ...chat, told, read, arrived: isCounted ? 0 : chat.arrived }];
    });
    return new Map(chats);
  }

  function getTotals() {
    const { notices, chats, groups } = state.get();
    return {
      private: sum([...chats.values()].map(unreadIn)),
      activity: sum(getShownNotices().map((type) => notices[type] ?? 0)),
      group: sum(groups.values()),
    };
  }

  return {
    subscribe: state.subscribe,
    getTotals,
    getCount: () => sum(Object.values(getTotals())),
    ofNotice: (type: number) => state.get().notices[type] ?? 0,
    ofPeer: (peerId: string) => unreadIn(chatWith(peerId)),
    ofGroup: (groupId: string) => state.get().groups.get(groupId) ?? 0,

    /** Called before the lists are asked for. What it returns takes the answer, but for what was read here meanwhile. */
    beginRefresh: () => {
      lastAsked += 1;
      const [asked, askedAt] = [lastAsked, Date.now()];
      function take<Name extends keyof Counts>(name: Name, read: () => Counts[Name]) {
        if (asked < awaited[name]) return;
        awaited[name] = asked;
        update({ [name]: read() });
      }
      return ({ notices, chats, groups }: Lists) => {
        answeredAt = Date.now();
        take('notices', () => MessageNoticeMarkers.map(({ count }) => wholeCount(notices[count])));
        take('chats', () => readChats(chats, askedAt));
        if (groups) take('groups', () => countBy(groups, getGroupId));
      };
    },

    isFresh: () => Date.now() - answeredAt < FRESH_MS,

    /** All of a list, or the notices of one type. */
    markRead: (name: keyof Counts, type?: number) => {
      awaited = { ...awaited, [name]: lastAsked + 1 };
      const notices = state.get().notices.map((count, index) => (index === type ? 0 : count));
      update(type === undefined ? { [name]: NOTHING[name] } : { notices });
    },

    /** A message from the socket. What comes for the chat on show is read. */
    countMessageFrom: (peerId: unknown) => {
      if (isPrivateConversationActive(peerId)) return markPrivateConversationViewed(peerId);
      const arrived = chatWith(peerId).arrived + 1;
      changeChat(peerId, { isViewed: false, arrived, arrivedAt: Date.now() });
    },

    /** For when messages may have come unheard: only the chat on show is still known to be read. */
    expectUnheardMessages: () => {
      for (const id of state.get().chats.keys()) {
        if (!isPrivateConversationActive(id)) changeChat(id, { isViewed: false });
      }
    },

    markPrivateConversationViewed,
    isPrivateConversationActive,
    setActivePrivateConversationPeer: (peerId: unknown) => {
      activePeer = firstText(peerId);
    },
    /** A chat that closes after another has taken its place leaves that one active. */
    clearActivePrivateConversationPeer: (peerId: unknown) => {
      if (isPrivateConversationActive(peerId)) activePeer = '';
    },

    clear: () => {
      const next = lastAsked + 1;
      awaited = { notices: next, chats: next, groups: next };
      activePeer = '';
      answeredAt = 0;
      state.set(NOTHING);
    },
  };
}

export const messageUnread = createMessageUnreadState();

export const {
  markPrivateConversationViewed,
  isPrivateConversationActive,
  setActivePrivateConversationPeer,
  clearActivePrivateConversationPeer,
} = messageUnread;

onAccountChange(messageUnread.clear);

export const useMessageUnreadCount = (): number =>
  useStore({ get: messageUnread.getCount, subscribe: messageUnread.subscribe });

const readMarker = async ({ key }: { key: string }) => [key, await getPlatformStorageItem(key)] as const;

/** When each notice list was last opened on this device. */
const readMessageMarkers = async () => Object.fromEntries(await Promise.all(MessageNoticeMarkers.map(readMarker)));

export async function askForMessages(token: string) {
  const markers = await readMessageMarkers();
  const [notices, chats] = await Promise.all([
    getMessageCounts({ token, markers }),
    getPrivateConversations({ token }),
  ]);
  return { notices, chats };
}

/** Asks the service anew; resolves with the count that holds then. */
export async function refreshMessageUnreadCount({ token }: { token?: string } = {}): Promise<number> {
  const take = messageUnread.beginRefresh();
  const account = token ?? (await getSessionToken());
  if (account) take(await askForMessages(account));
  else messageUnread.clear();
  return messageUnread.getCount();
}
