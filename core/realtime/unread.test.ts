import { getSessionToken } from '@/core/account/session';

import { getMessageCounts, getPrivateConversations } from './messaging';
import { createMessageUnreadState, refreshMessageUnreadCount, setMessageUnreadCount } from './unread';

jest.mock('@/core/account/session', () => ({ getSessionToken: jest.fn() }));
jest.mock('@/core/platform/storage', () => ({ getPlatformStorageItem: async () => null }));
jest.mock('./messaging', () => ({
  ...jest.requireActual('./messaging'),
  getMessageCounts: jest.fn(),
  getPrivateConversations: jest.fn(),
}));

const counts = jest.mocked(getMessageCounts);
const conversations = jest.mocked(getPrivateConversations);
const token = 'ada';

type State = ReturnType<typeof createMessageUnreadState>;

it.each<{ meanwhile: string; change: (state: State) => unknown; count: number }>([
  { meanwhile: 'nothing happened', change: () => {}, count: 2 },
  { meanwhile: 'a message came', change: (state) => state.incrementCount(), count: 4 },
  { meanwhile: 'the same count was set', change: (state) => state.setCount(3), count: 3 },
  { meanwhile: 'another refresh began', change: (state) => state.beginRefresh(), count: 3 },
  { meanwhile: 'nothing was added', change: (state) => state.incrementCount(-2), count: 2 },
])('ends a refresh of 3 to 2 with $count when $meanwhile', ({ change, count }) => {
  const state = createMessageUnreadState(3);
  const ticket = state.beginRefresh();
  change(state);
  state.applyRefresh(ticket, 2);
  expect(state.getCount()).toBe(count);
});

it('holds whole numbers from 0 and tells of changes only', () => {
  const state = createMessageUnreadState(3);
  const heard = jest.fn();
  state.subscribe(heard);
  state.setCount(3.9);
  expect(heard).not.toHaveBeenCalled();
  state.decrementCount(10);
  expect(state.getCount()).toBe(0);
  state.setCount(NaN);
  expect(heard).toHaveBeenCalledTimes(1);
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
  setMessageUnreadCount(0);
  answer([{ unread: 5 }]);
  expect(await late).toBe(0);

  jest.mocked(getSessionToken).mockResolvedValue('');
  counts.mockClear();
  setMessageUnreadCount(5);
  expect(await refreshMessageUnreadCount()).toBe(0);
  expect(counts).not.toHaveBeenCalled();
});
