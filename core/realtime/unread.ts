import { onAccountChange } from '@/core/account/account-change';
import { getSessionToken } from '@/core/account/session';
import { type Fields, asNumber, asRecords, firstText } from '@/core/api/readers';
import { getPlatformStorageItem } from '@/core/platform/storage';
import { createStore, useStore } from '@/core/store';

import { MessageNoticeMarkers, getMessageCounts, getPrivateConversations } from './messaging';
import { getViewedPrivateConversationIds } from './read-store';

/** Long enough for the service to have counted a message that the socket already brought. */
export const COUNTED_AFTER_MS = 2000;

/** The names under which a conversation may tell its count. */
const UNREAD_FIELDS = ['unread', 'no_read', 'noread', 'noRead', 'unread_num', 'unreadNum'];

type RefreshTicket = { localRevision: number; refreshId: number };

const wholeCount = (value: number) => (Number.isFinite(value) && value > 0 ? Math.floor(value) : 0);

/**
 * The badge's count. Messages come and lists are opened while the service still counts: its answer
 * is used only when nothing changed here since it was asked for, and no later answer is awaited.
 */
export function createMessageUnreadState(initial = 0) {
  const count = createStore(wholeCount(initial));
  let localRevision = 0;
  let refreshId = 0;

  /** Even the same number again overtakes a refresh: what happened here is the fresher word. */
  function setCount(next: number) {
    localRevision += 1;
    count.set(wholeCount(next));
  }

  const changeBy =
    (sign: 1 | -1) =>
    (n = 1) => {
      const by = wholeCount(n);
      if (by > 0) setCount(count.get() + sign * by);
    };

  return {
    getCount: count.get,
    subscribe: count.subscribe,
    setCount,
    incrementCount: changeBy(1),
    decrementCount: changeBy(-1),

    beginRefresh: (): RefreshTicket => {
      refreshId += 1;
      return { localRevision, refreshId };
    },
    applyRefresh: (ticket: RefreshTicket, next: number) => {
      if (ticket.localRevision === localRevision && ticket.refreshId === refreshId) setCount(next);
    },
  };
}

const unread = createMessageUnreadState();

export const setMessageUnreadCount = unread.setCount;
export const incrementMessageUnreadCount = unread.incrementCount;
export const decrementMessageUnreadCount = unread.decrementCount;
export const useMessageUnreadCount = (): number => useStore({ get: unread.getCount, subscribe: unread.subscribe });

/** Only the messages tab asks for the groups; a refresh takes its last word on them. */
let groupUnread = 0;

export function setGroupUnreadCount(count: number) {
  groupUnread = count;
}

onAccountChange(() => setGroupUnreadCount(0));

const readMarker = async ({ key }: { key: string }) => [key, await getPlatformStorageItem(key)] as const;

/** When each notice list was last opened on this device. */
export const readMessageMarkers = async () =>
  Object.fromEntries(await Promise.all(MessageNoticeMarkers.map(readMarker)));

export const getConversationPeerId = (chat: Fields): string => firstText(chat.toid, chat.fromid);

export const getConversationUnread = (chat: Fields): number =>
  wholeCount(asNumber(UNREAD_FIELDS.map((name) => chat[name]).find((count) => count != null)));

/** The sum that the messages tab shows too: notices, the newest page of private chats, and groups. */
async function countUnread(token: string): Promise<number> {
  const markers = await readMessageMarkers();
  const [counts, conversations] = await Promise.all([
    getMessageCounts({ token, markers }),
    getPrivateConversations({ token }),
  ]);
  const viewed = getViewedPrivateConversationIds();
  let total = groupUnread;
  for (const { count } of MessageNoticeMarkers) total += asNumber(counts[count]);
  for (const chat of asRecords(conversations)) {
    if (!viewed.has(getConversationPeerId(chat))) total += getConversationUnread(chat);
  }
  return total;
}

/** Asks the service anew; resolves with the count that holds then. */
export async function refreshMessageUnreadCount({ token }: { token?: string } = {}): Promise<number> {
  const ticket = unread.beginRefresh();
  const account = token ?? (await getSessionToken());
  if (account) unread.applyRefresh(ticket, await countUnread(account));
  else unread.setCount(0);
  return unread.getCount();
}
