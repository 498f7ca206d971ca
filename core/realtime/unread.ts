import { getSessionToken } from '@/core/account/session';
import { getPlatformStorageItem } from '@/core/platform/storage';
import { createStore, useStore } from '@/core/store';

import { MessageNoticeMarkers, getMessageCounts, getPrivateConversations } from './messaging';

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
    get: count.get,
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
export const useMessageUnreadCount = (): number => useStore(unread);

const readMarker = async ({ key }: { key: string }) => [key, await getPlatformStorageItem(key)] as const;

/** Of private chats the newest page, of groups none. */
async function countUnread(token: string): Promise<number> {
  const markers = Object.fromEntries(await Promise.all(MessageNoticeMarkers.map(readMarker)));
  const [counts, conversations] = await Promise.all([
    getMessageCounts({ token, markers }),
    getPrivateConversations({ token }),
  ]);
  let total = 0;
  for (const { count } of MessageNoticeMarkers) total += Number(counts[count] ?? 0);
  for (const chat of conversations) {
    const field = UNREAD_FIELDS.find((name) => chat[name] != null);
    if (field) total += Math.max(0, Number(chat[field]));
  }
  return total;
}

/** Asks the service anew; resolves with the count that holds then. */
export async function refreshMessageUnreadCount({ token }: { token?: string } = {}): Promise<number> {
  const ticket = unread.beginRefresh();
  const account = token ?? (await getSessionToken());
  if (account) unread.applyRefresh(ticket, await countUnread(account));
  else unread.setCount(0);
  return unread.get();
}
