import { readSession } from '@/core/account/session';
import { ApiError } from '@/core/api/api-error';
import { getPlatformStorageItem, setPlatformStorageItem } from '@/core/platform/storage';
import { DAY_MS } from '@/core/time';

import * as chat from './chat-messages';
import { createGiftSocketMessage } from './messages';
import { oweMessage, sendOwedMessage, sendOwedMessages } from './owed-messages';
import { messageUnread } from './unread';

jest.mock('@/core/account/session');
jest.mock('@/core/platform/storage');
jest.mock('./chat-messages');
jest.mock('./unread', () => ({
  messageUnread: { ofPeer: jest.fn(() => 0) },
  refreshMessageUnreadCount: jest.fn(async () => 0),
}));

jest.useFakeTimers();
const { isInChat, saveChatMessage } = jest.mocked(chat);
const held = new Map<string, string>();
const signIn = (userId: number) =>
  jest.mocked(readSession).mockResolvedValue({ userId, loginToken: `${userId}`, nickname: '', avatar: '', openId: '' });
const rose = createGiftSocketMessage({ gift: { title: '1个玫瑰' }, sec: 1, fromid: 1, toid: 2 });

beforeEach(() => {
  jest.resetAllMocks();
  jest.clearAllTimers();
  held.clear();
  jest.mocked(getPlatformStorageItem).mockImplementation(async (key) => held.get(key) ?? null);
  jest.mocked(setPlatformStorageItem).mockImplementation(async (key, value) => void held.set(key, value));
  jest.requireMock('@/core/platform/storage').deletePlatformStorageItem.mockImplementation(async (key: string) => {
    held.delete(key);
  });
  signIn(1);
  saveChatMessage.mockRejectedValueOnce(new Error('lost')).mockResolvedValue(true);
});

const loseFirst = async () => {
  await oweMessage(rose);
  await expect(sendOwedMessage(rose, '1')).rejects.toThrow('lost');
};

it.each([
  ['sends again what the chat does not hold', false, 2],
  ['sends nothing that the chat holds', true, 1],
])('%s, and then owes nothing', async (_, isThere, times) => {
  await loseFirst();
  isInChat.mockResolvedValue(isThere);
  for (let connection = 0; connection < 2; connection++) await sendOwedMessages();
  expect(saveChatMessage).toHaveBeenCalledTimes(times);
  expect(held.size).toBe(0);
});

it.each([
  ['some times more what is lost', new Error('lost'), 4],
  ['once what is refused', Object.assign(new ApiError('你已拉黑对方'), { businessCode: 0 }), 1],
])('sends %s while the line holds', async (_, error, times) => {
  saveChatMessage.mockReset().mockRejectedValue(error);
  isInChat.mockResolvedValue(false);
  await oweMessage(rose);
  await expect(sendOwedMessage(rose, '1')).rejects.toBe(error);
  await jest.advanceTimersByTimeAsync(DAY_MS);
  expect(saveChatMessage).toHaveBeenCalledTimes(times);
});

it('waits while the peer has said something that is not read, and while the line is down', async () => {
  await loseFirst();
  jest.mocked(messageUnread.ofPeer).mockReturnValueOnce(1);
  await sendOwedMessages();
  expect(isInChat).not.toHaveBeenCalled();
  isInChat.mockRejectedValueOnce(new Error('lost')).mockResolvedValue(false);
  await sendOwedMessages();
  expect(saveChatMessage).toHaveBeenCalledTimes(1);
  await sendOwedMessages();
  expect(saveChatMessage).toHaveBeenCalledTimes(2);
});

it('sends nothing twice where a connection comes before the first try, or during it', async () => {
  saveChatMessage.mockReset().mockResolvedValue(true);
  await oweMessage(rose);
  await sendOwedMessages();
  await Promise.all([sendOwedMessage(rose, '1'), sendOwedMessages()]);
  expect(saveChatMessage).toHaveBeenCalledTimes(1);
});

it('leaves it to the account that owes it', async () => {
  await loseFirst();
  signIn(2);
  await sendOwedMessages();
  expect([isInChat.mock.calls, held.size]).toEqual([[], 1]);
});
