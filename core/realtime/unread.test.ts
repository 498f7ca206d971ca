import { announceAccountChange } from '@/core/account/account-change';
import { getSessionToken } from '@/core/account/session';

import { getMessageCounts, getPrivateConversations } from './message-counts';
import { createMessageUnreadState, messageUnread, refreshMessageUnreadCount } from './unread';

jest.mock('@/core/account/session', () => ({ getSessionToken: jest.fn() }));
jest.mock('@/core/platform/storage', () => ({ getPlatformStorageItem: async () => null }));
jest.mock('./message-counts', () => ({
  ...jest.requireActual('./message-counts'),
  getMessageCounts: jest.fn(),
  getPrivateConversations: jest.fn(),
}));
jest.useFakeTimers();

const counts = jest.mocked(getMessageCounts);
const conversations = jest.mocked(getPrivateConversations);
const token = 'ada';

type State = ReturnType<typeof createMessageUnreadState>;

/** What can happen to the chat with peer 7. A number is the service's answer to a request made then. */
const steps = {
  view: (state: State) => state.markPrivateConversationViewed(' 7 '),
  message: (state: State) => state.countMessageFrom(7),
  reconnect: (state: State) => state.expectUnheardMessages(),
  open: (state: State) => state.setActivePrivateConversationPeer(7),
  'other chat closes': (state: State) => state.clearActivePrivateConversationPeer(8),
  close: (state: State) => state.clearActivePrivateConversationPeer('7'),
  'read all': (state: State) => state.markRead('chats'),
  wait: () => jest.advanceTimersByTime(2000),
};

it.each<{ happens: (keyof typeof steps | number)[]; unread: number }>([
  { happens: [2, 'view', 2], unread: 0 },
  { happens: [2, 'view', 'reconnect', 2], unread: 0 },
  { happens: [2, 'view', 'reconnect', 5], unread: 3 },
  { happens: [2, 'view', 0, 'reconnect', 1], unread: 1 },
  { happens: [2, 'view', 'message'], unread: 1 },
  { happens: [2, 'view', 'message', 'wait', 3], unread: 1 },
  { happens: [2, 'view', 'message', 'message', 'wait', 2, 2], unread: 2 },
  { happens: [2, 'view', 'reconnect', 1], unread: 1 },
  { happens: ['message', 'message', 0], unread: 2 },
  { happens: ['message', 'message', 'wait', 0], unread: 0 },
  { happens: ['open', 'other chat closes', 'message', 1], unread: 0 },
  { happens: ['open', 'message', 1, 'close', 'message'], unread: 1 },
  { happens: [2, 'message', 'read all'], unread: 0 },
])('after $happens of a chat $unread count as unread', ({ happens, unread }) => {
  const state = createMessageUnreadState();
  for (const step of happens) {
    if (typeof step === 'number') state.beginRefresh()({ notices: {}, chats: [{ toid: 7, unread: step }] });
    else steps[step](state);
  }
  expect([state.ofPeer('7'), state.getCount()]).toEqual([unread, unread]);
});

it('takes the answer that was asked for last, and none that is older than what was read here', () => {
  const state = createMessageUnreadState();
  const answer = (xitong_num: number) => ({
    notices: { ping_num: 1, xitong_num },
    chats: [],
    groups: [{ id: 6, unread: 4 }],
  });
  const [first, second] = [state.beginRefresh(), state.beginRefresh()];
  second(answer(2));
  first(answer(9));
  expect(state.getTotals()).toEqual({ activity: 3, private: 0, group: 4 });

  const late = state.beginRefresh();
  state.markRead('notices', 2);
  state.markRead('groups');
  late(answer(9));
  expect(state.getTotals()).toEqual({ activity: 1, private: 0, group: 0 });
});

it('adds up notices and the first page of private chats', async () => {
  counts.mockResolvedValue({ ping_num: '1', zan_num: 0, xitong_num: 2 });
  conversations.mockResolvedValue([{ unread: 3 }, { no_read: 1 }, { unreadNum: -5 }, {}]);
  expect(await refreshMessageUnreadCount({ token })).toBe(7);
  expect(counts).toHaveBeenCalledWith({
    token,
    markers: { pingtime: null, zantime: null, xitongtime: null, flowgtime: null },
  });
});

it('drops the answer for an account that has left, and asks nothing without one', async () => {
  let answer!: (rows: object[]) => void;
  conversations.mockReturnValue(new Promise((resolve) => (answer = resolve as typeof answer)));
  const late = refreshMessageUnreadCount({ token });
  announceAccountChange();
  answer([{ unread: 5 }]);
  expect(await late).toBe(0);

  jest.mocked(getSessionToken).mockResolvedValue('');
  counts.mockClear();
  messageUnread.countMessageFrom(7);
  expect(await refreshMessageUnreadCount()).toBe(0);
  expect(counts).not.toHaveBeenCalled();
});
