// The tab together with the shell's listener and the refresh of a route change: all three write the badge.
import { act, renderHook } from '@testing-library/react-native';

import { announceAccountChange } from '@/core/account/account-change';
import { allowAccountSessionAccess, blockAccountSessionAccess } from '@/core/account/guard';
import { LoginRequired } from '@/core/errors';
import { setPlatformStorageItem } from '@/core/platform/storage';
import * as counts from '@/core/realtime/message-counts';
import { messageSocket } from '@/core/realtime/message-socket';
import { readSocketMessage } from '@/core/realtime/messages';
import { serviceClock } from '@/core/realtime/service-clock';
import {
  markPrivateConversationViewed,
  refreshMessageUnreadCount,
  setActivePrivateConversationPeer,
  useMessageUnreadCount,
} from '@/core/realtime/unread';
import { listenForMessages } from '@/shell/tabs/unread-badge';

import * as calls from '../api';
import { type Inbox, createInbox } from './inbox';
import { playPrivateMessageNotificationSound } from './sound';

jest.mock('@/core/account/session', () => ({ getSessionToken: async () => 'ada' }));
jest.mock('@/core/platform/storage');
jest.mock('@/core/realtime/message-counts', () => ({
  ...jest.createMockFromModule<object>('@/core/realtime/message-counts'),
  MessageNoticeMarkers: jest.requireActual('@/core/realtime/message-counts').MessageNoticeMarkers,
}));
jest.mock('../api');
jest.mock('./sound');

const service = { ...jest.mocked(calls), ...jest.mocked(counts) };
let inbox: Inbox;
let close: () => void;
let stopShell: () => void;
let badge: { current: number };

const after = (happening: () => unknown, ms = 0) =>
  act(async () => {
    void happening();
    await jest.advanceTimersByTimeAsync(ms);
  });
const say = (fromid: number, more = {}) =>
  messageSocket.emit('listMessage', readSocketMessage({ type: 'text', content: '在吗', fromid, ...more }));
const unread = () => inbox.get().chats.map((chat) => `${chat.id}:${chat.unread}`);

/** Holds back the next reply about the notices; returns what lets it come. */
function holdCounts() {
  let answer: (counts: object) => void;
  service.getMessageCounts.mockReturnValueOnce(new Promise((resolve) => (answer = resolve)));
  return () => answer({ xitong_num: 3 });
}

beforeEach(async () => {
  jest.useFakeTimers();
  jest.resetAllMocks();
  jest.spyOn(messageSocket, 'connect').mockResolvedValue(null);
  await after(announceAccountChange);
  allowAccountSessionAccess();
  service.getMessageCounts.mockResolvedValue({ xitong_num: '3' });
  service.getPrivateConversations.mockResolvedValue([{ toid: 1 }, { toid: 2, unread: 2 }]);
  service.getGroupConversations.mockResolvedValue([{ id: 7, unread: 5 }]);
  badge = (await renderHook(useMessageUnreadCount)).result;
  stopShell = listenForMessages(messageSocket);
  inbox = createInbox();
  await after(() => (close = inbox.open()));
});

afterEach(() => {
  close();
  stopShell();
});

it('counts groups and no viewed chat at a route change too', async () => {
  expect(badge.current).toBe(10);
  await after(() => markPrivateConversationViewed('2'));
  expect(badge.current).toBe(8);
  await after(refreshMessageUnreadCount);
  expect(badge.current).toBe(8);
});

it('shows a burst at once, in place or on top, and loads once after it', async () => {
  service.getGroupConversations.mockClear();
  for (const sender of [2, 2, 2, 9]) await after(() => say(sender), 1999);
  expect(unread()).toEqual(['9:1', '1:0', '2:3']);
  expect(badge.current).toBe(12);
  expect(playPrivateMessageNotificationSound).toHaveBeenCalledTimes(4);
  expect(service.getGroupConversations).not.toHaveBeenCalled();

  await after(() => say(5, { localEcho: true }));
  expect(service.getGroupConversations).toHaveBeenCalledTimes(1);
  await after(() => say(1, { type: 'friend' }), 5000);
  expect(service.getGroupConversations).toHaveBeenCalledTimes(1);
  expect(playPrivateMessageNotificationSound).toHaveBeenCalledTimes(4);
});

it('shows a load that takes longer than others take to do the next thing', async () => {
  service.getPrivateConversations.mockImplementation(
    () => new Promise((resolve) => setTimeout(resolve, 200, [{ toid: 3 }])),
  );
  const news = readSocketMessage({});
  for (let count = 0; count < 9; count++) await after(() => messageSocket.emit('preferredMsg', news), 40);
  expect(unread()).toEqual(['3:0']);
  const asked = service.getGroupConversations.mock.calls.length;
  await after(() => {}, 1000);
  expect(service.getGroupConversations).toHaveBeenCalledTimes(asked + 1);
});

it('keeps every row that a message, or the load after it, does not change', async () => {
  const [first] = inbox.get().chats;
  await after(() => say(2), 2000);
  expect(inbox.get().chats[0]).toBe(first);
  expect(service.getGroupConversations).toHaveBeenCalledTimes(2);
});

it('counts from the last reading, wherever the chat was opened', async () => {
  await after(() => [2, 2, 2].forEach((sender) => say(sender)));
  await after(() => markPrivateConversationViewed(2));
  await after(() => say(2));
  expect(unread()).toEqual(['1:0', '2:1']);
});

it('without the tab, counts only what was not read here, also after a lost connection', async () => {
  close();
  setActivePrivateConversationPeer(1);
  const answer = (unread: number) =>
    service.getPrivateConversations.mockResolvedValue([1, 2, 3].map((toid) => ({ toid, unread })));
  answer(10);
  await after(() => [2, 3].forEach(markPrivateConversationViewed));
  await after(() => say(1));
  expect(badge.current).toBe(8);
  await after(() => say(2), 2000);
  expect(badge.current).toBe(16);
  const reconnect = () => messageSocket.emit('sessionConnected', { v: 2, type: 'session.connected' });
  await after(reconnect);
  expect(badge.current).toBe(16);
  answer(12);
  await after(reconnect);
  expect(badge.current).toBe(20);
});

it('lets no earlier reply bring back the count of an opened list', async () => {
  const answer = holdCounts();
  // The phone's clock is slow: by it, the notices of the last hour would stay unread.
  jest.spyOn(serviceClock, 'now').mockReturnValue(1_700_003_600_000);
  await after(() => inbox.loadMessages({ quiet: true }));
  await after(() => inbox.readNotices(2));
  await after(answer);
  expect(badge.current).toBe(7);
  expect(setPlatformStorageItem).toHaveBeenCalledWith('xitongtime', '1700003600');
});

it('keeps the counts and tells why when a reading could not be stored', async () => {
  jest.mocked(setPlatformStorageItem).mockRejectedValue(new Error('disk full'));
  await after(() => inbox.readNotices(2));
  expect([inbox.get().error, badge.current]).toEqual(['消息已读状态保存失败', 10]);
  await expect(inbox.markRead('activity').send(undefined)).rejects.toThrow('disk full');
  expect(badge.current).toBe(10);
  await after(() => inbox.loadMessages({ quiet: true }));
  expect(inbox.get().error).toBe('');
});

it('shows a guest where the service asks for a login', async () => {
  service.getGroupConversations.mockRejectedValue(new LoginRequired());
  await after(inbox.loadMessages);
  expect(inbox.get()).toMatchObject({ isGuest: true, isLoading: false, error: '', chats: [] });
  expect(badge.current).toBe(0);
});

it("leaves nothing of an account in the next one's badge", async () => {
  await after(() => markPrivateConversationViewed('2'));
  const answer = holdCounts();
  await after(() => inbox.loadMessages({ quiet: true }));
  await after(() => {
    blockAccountSessionAccess();
    announceAccountChange();
    answer();
  });
  expect([badge.current, unread()]).toEqual([0, []]);

  close();
  allowAccountSessionAccess();
  await after(refreshMessageUnreadCount);
  expect(badge.current).toBe(5);
});
