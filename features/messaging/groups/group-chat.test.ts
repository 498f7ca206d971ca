import { allowAccountSessionAccess } from '@/core/account/guard';
import { ApiError } from '@/core/api/api-error';
import { messageSocket } from '@/core/realtime/message-socket';
import { readSocketMessage } from '@/core/realtime/messages';
import { readGroupMemberChange } from '@/core/realtime/server-messages';

import * as calls from '../api';
import { createGroupChat } from './group-chat';

jest.mock('../api');

const { getGroupHistory, getGroupInfo, markGroupRead, saveGroupMessage } = jest.mocked(calls);
const sendCommand = jest.spyOn(messageSocket, 'sendCommand');
const session = { loginToken: 'token', userId: 1, nickname: '', avatar: '', openId: '' };
const settle = () => new Promise((done) => setTimeout(done));
const reconnect = () => messageSocket.emit('sessionConnected', { v: 2, type: 'session.connected' });
const commands = () => sendCommand.mock.calls.map(([action]) => action);
const arrive = (message: object) =>
  messageSocket.emit('groupMessage', readSocketMessage({ group_id: 7, id: 5, ...message }));
const shutOut = jest.fn();
let close = () => {};

async function open() {
  const chat = createGroupChat('7');
  close = chat.open(session, shutOut);
  await settle();
  return { chat, shown: chat.conversation.get, type: chat.conversation.setDraft };
}

beforeEach(() => {
  jest.resetAllMocks();
  allowAccountSessionAccess();
  getGroupHistory.mockResolvedValue({ list: [], total: 0 });
  getGroupInfo.mockResolvedValue({ title: '车队' });
  markGroupRead.mockRejectedValue(new Error('offline'));
});
afterEach(() => close());

it('joins after its loads and with each new connection, until it closes, and queues nothing', async () => {
  const { chat } = await open();
  expect(chat.title.get()).toBe('车队');
  expect(markGroupRead).toHaveBeenCalledTimes(1);
  reconnect();
  close();
  reconnect();
  chat.focus();
  expect(commands()).toEqual(['group.join', 'group.join', 'group.leave']);
  for (const [, ...rest] of sendCommand.mock.calls) {
    expect(rest).toEqual([{ group_id: '7' }, { queueWhenClosed: false }]);
  }
});

it.each([
  ['record', getGroupInfo, 'the reader is back'],
  ['history', getGroupHistory, 'the line is back'],
])('neither joins nor marks read when the %s fails, until all has come', async (_, call, next) => {
  call.mockRejectedValue(new Error('slip'));
  const { chat, shown } = await open();
  expect(shown()).toMatchObject({ error: '群聊加载失败', isLoading: false });
  expect(commands()).toEqual([]);
  expect(markGroupRead).not.toHaveBeenCalled();

  call.mockResolvedValue({ list: [], total: 0 });
  if (next === 'the line is back') reconnect();
  else chat.focus();
  await settle();
  expect([shown().error, commands(), markGroupRead.mock.calls.length]).toEqual(['', ['group.join'], 1]);
});

it('does not join when it was closed while loading', async () => {
  createGroupChat('7').open(session, shutOut)();
  await settle();
  expect(commands()).toEqual(['group.leave']);
});

it.each(['reply', 'socket'])('shows an own text once when the %s is first', async (first) => {
  const { chat, shown, type } = await open();
  const echo = () => arrive({ content: '好' });
  saveGroupMessage.mockResolvedValue({ id: '5', content: '好' });
  type(' 好 ');
  const sent = [chat.send(), chat.send()];
  if (first === 'socket') echo();
  await Promise.all(sent);
  if (first === 'reply') echo();
  expect(saveGroupMessage.mock.calls).toEqual([
    [{ token: 'token', message: { groupId: '7', type: 'text', content: '好' } }],
  ]);
  expect(shown()).toMatchObject({ messages: [{ content: '好' }], draft: '' });
});

it('keeps a text that failed, and what was typed behind it during a send', async () => {
  const { chat, shown, type } = await open();
  saveGroupMessage.mockRejectedValueOnce(new ApiError('禁言中')).mockResolvedValue(true);
  type('一');
  await chat.send();
  expect(shown()).toMatchObject({ draft: '一', error: '禁言中', messages: [] });
  const sent = chat.send();
  type('一二');
  await sent;
  expect(shown()).toMatchObject({ draft: '二', error: '', messages: [] });
});

it('keeps a text that failed once the chat had closed for the next, unless it has arrived', async () => {
  const { chat, type } = await open();
  const answer = Promise.withResolvers();
  saveGroupMessage.mockReturnValue(answer.promise);
  type('好');
  const sent = chat.send();
  close();
  answer.reject(new Error());
  await sent;
  const history = Promise.withResolvers<{ list: unknown[]; total: number }>();
  getGroupHistory.mockReturnValue(history.promise);
  const { shown } = await open();
  expect(shown()).toMatchObject({ draft: '好', messages: [] });
  history.resolve({ list: [{ id: 5, content: '好', from_uid: 1 }], total: 1 });
  await settle();
  expect(shown()).toMatchObject({ draft: '', messages: [{ content: '好' }] });
});

it.each(['before', 'after'])('takes a text that comes %s the loss of its answer for sent', async (time) => {
  const { chat, shown, type } = await open();
  const lost = Promise.withResolvers();
  saveGroupMessage.mockReturnValue(lost.promise);
  const own = { type: 'text', content: '好', localEcho: true };
  type('好');
  const sent = chat.send();
  if (time === 'before') arrive(own);
  lost.reject(new Error());
  await sent;
  if (time === 'after') {
    expect(shown()).toMatchObject({ draft: '好', error: '群聊消息发送失败', messages: [] });
    arrive(own);
  }
  expect(shown()).toMatchObject({ draft: '', error: '', messages: [{ content: '好' }] });
});

it('shows what was said while the connection was down, and marks it read once it is in sight', async () => {
  const { chat, shown } = await open();
  chat.focus()();
  getGroupHistory.mockResolvedValue({ list: [{ id: 5, content: '人呢' }], total: 1 });
  reconnect();
  await settle();
  expect(shown().messages).toMatchObject([{ content: '人呢' }]);
  expect(markGroupRead).toHaveBeenCalledTimes(1);
  chat.focus();
  expect(markGroupRead).toHaveBeenCalledTimes(2);
});

it("ignores another group's message", async () => {
  const { shown } = await open();
  arrive({ group_id: 8 });
  expect(shown().messages).toEqual([]);
  expect(markGroupRead).toHaveBeenCalledTimes(1);
});

it.each([
  [{ action: 'kick' }, ['你已被移出该群聊']],
  [{ action: 'dissolve' }, ['你已无法访问该群聊']],
  [{ action: 'approve' }, []],
  [{ action: 'kick', target_uid: 2 }, []],
  [{ action: 'kick', group_id: 8 }, []],
])('after the change %j it shuts the user out with %j', async (change, texts) => {
  await open();
  messageSocket.emit('groupMemberChanged', readGroupMemberChange({ group_id: 7, target_uid: '1', ...change }));
  await settle();
  expect(shutOut.mock.calls.flat()).toEqual(texts);
});
