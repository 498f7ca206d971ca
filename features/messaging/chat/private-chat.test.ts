import { announceAccountChange } from '@/core/account/account-change';
import { allowAccountSessionAccess } from '@/core/account/guard';
import { readSession } from '@/core/account/session';
import { ApiError } from '@/core/api/api-error';
import { AppConfigStore, refreshAppConfig } from '@/core/api/app-config';
import { messageSocket } from '@/core/realtime/message-socket';
import { createGiftSocketMessage, readSocketMessage } from '@/core/realtime/messages';
import { sendOwedMessage } from '@/core/realtime/owed-messages';
import { emitLegacyMessage } from '@/core/realtime/socket-events';
import { isPrivateConversationActive } from '@/core/realtime/unread';

import * as calls from '../api';
import { createPrivateChat } from './private-chat';
import { createSenders } from './senders';

jest.mock('@/core/account/session');
jest.mock('@/core/realtime/owed-messages');
jest.mock('../api');
jest.mock('@/core/api/app-config', () => ({
  ...jest.requireActual('@/core/api/app-config'),
  refreshAppConfig: jest.fn(),
}));

const { getChatHistory, getChatPeerInfo, saveChatMessage, markChatMessageRead, uploadChatImage, uploadChatVoice } =
  jest.mocked(calls);
const session = { loginToken: 'token', userId: 1, nickname: '', avatar: '', openId: '' };
const settle = () => new Promise((done) => setTimeout(done));
const arrive = (message: object) =>
  emitLegacyMessage(messageSocket.emit, readSocketMessage({ type: 'text', content: '在', ...message }));
const reconnect = () => messageSocket.emit('sessionConnected', { v: 2, type: 'session.connected' });
const echoed = jest.fn();
messageSocket.on('listMessage', ({ localEcho, content }) => localEcho && echoed(content));
let close = () => {};

async function open({ peerId = '2', service = false } = {}) {
  const chat = createPrivateChat({ peerId, service });
  const senders = createSenders(chat);
  const askForLogin = jest.fn();
  close = chat.open(askForLogin);
  await settle();
  function say(text: string) {
    chat.conversation.setDraft(text);
    return senders.sendText();
  }
  return { chat, senders, say, askForLogin, shown: chat.conversation.get };
}

beforeEach(() => {
  jest.resetAllMocks();
  allowAccountSessionAccess();
  AppConfigStore.setAppConfig({});
  jest.mocked(readSession).mockResolvedValue(session);
  jest.mocked(refreshAppConfig).mockResolvedValue({});
  getChatHistory.mockResolvedValue({ list: [], total: 0 });
  getChatPeerInfo.mockResolvedValue({});
  markChatMessageRead.mockResolvedValue(true);
});
afterEach(() => close());

describe('opening', () => {
  it('loads nothing without a peer or without a login', async () => {
    expect((await open({ peerId: '' })).shown()).toMatchObject({ error: '聊天对象无效', isLoading: false });
    close();
    jest.mocked(readSession).mockRejectedValue(new Error('unreadable'));
    const { askForLogin, shown } = await open();
    expect(askForLogin).toHaveBeenCalled();
    expect(shown()).toMatchObject({ error: '', isLoading: false });
    expect(getChatHistory).not.toHaveBeenCalled();
  });

  it("lets the peer record's configuration outlast a slower refresh, and an answer outlast its limit", async () => {
    const refreshed = Promise.withResolvers<void>();
    jest.mocked(refreshAppConfig).mockImplementation(async () => {
      await refreshed.promise;
      AppConfigStore.setAppConfig({ other: 1 });
      return {};
    });
    getChatPeerInfo.mockResolvedValue({ is_liaoguo: 0, configInfo: { siliaoxianzhi: '0' } });
    const { chat } = await open();
    arrive({ fromid: 2 });
    refreshed.resolve();
    await settle();
    expect(AppConfigStore.getAppConfig()).toEqual({ siliaoxianzhi: '0' });
    expect(chat.isBlocked()).toBe(false);
  });
});

it('says of a peer who speaks no longer that they are offline', async () => {
  getChatPeerInfo.mockResolvedValue({ toInfo: { nickname: '乙', is_online: 0 } });
  const { chat } = await open();
  const told = () => chat.get().peerInfo?.toInfo;
  expect(told()).toMatchObject({ is_online: false });
  arrive({ fromid: 1, toid: '2', localEcho: true });
  expect(told()).toMatchObject({ is_online: false });
  arrive({ fromid: 2 });
  expect(told()).toMatchObject({ nickname: '乙', is_online: true });
});

describe('the send limit', () => {
  it.each([
    [0, undefined, 5],
    [0, '', 5],
    ['0', 0, 5],
    [0, '0', 0],
    [0, '2', 2],
    [undefined, 2, 7],
  ])('with is_liaoguo %p and a limit of %p lets %d of 7 through', async (is_liaoguo, siliaoxianzhi, sent) => {
    getChatPeerInfo.mockResolvedValue({ is_liaoguo, configInfo: { siliaoxianzhi } });
    const { say } = await open();
    for (let count = 0; count < 7; count++) await say('在吗');
    expect(saveChatMessage).toHaveBeenCalledTimes(sent);
  });

  it('counts no failed message, keeps the refused draft and ends with an answer', async () => {
    getChatPeerInfo.mockResolvedValue({ is_liaoguo: 0, configInfo: { siliaoxianzhi: 1 } });
    saveChatMessage.mockRejectedValueOnce(new Error());
    const { chat, say, shown } = await open();
    for (const text of ['failed', 'sent', 'refused']) await say(text);
    expect([echoed.mock.calls, shown().draft, chat.get().wasRefused]).toEqual([[['sent']], 'refused', true]);
    arrive({ fromid: '2' });
    expect([chat.isBlocked(), chat.get().wasRefused]).toEqual([false, false]);
  });
});

describe('sending', () => {
  it.each([
    ['', 'first'],
    ['typed since', 'typed since'],
  ])('after a failed text a field with %p holds %p', async (typed, draft) => {
    saveChatMessage.mockRejectedValue(new ApiError('对方暂不接收你的消息'));
    const { chat, say, shown } = await open();
    const sent = say(' first ');
    chat.conversation.setDraft(typed);
    await sent;
    const messages = [{ content: 'first', status: 'failed' }];
    expect(shown()).toMatchObject({ draft, messages, error: '对方暂不接收你的消息', sending: false });
  });

  it.each([
    ['reopen fail', 'late'],
    ['fail reopen', 'late'],
    ['fail reopen reopen', ''],
    ['fail switch reopen', ''],
    ['switch fail reopen', ''],
  ])('a text on its way when the chat closes, then %s: the field holds %p', async (steps, draft) => {
    const reply = Promise.withResolvers();
    saveChatMessage.mockReturnValue(reply.promise);
    let current = await open();
    const sent = current.say('late');
    await settle();
    close();
    for (const step of steps.split(' ')) {
      if (step === 'fail') {
        reply.reject(new Error());
        await sent;
      } else if (step === 'switch') {
        allowAccountSessionAccess();
        announceAccountChange();
      } else {
        close();
        current = await open();
      }
    }
    expect(current.shown().draft).toBe(draft);
  });

  it.each(['before', 'after', 'only once the chat is open again after'])(
    'takes a message that comes %s the loss of its answer for sent',
    async (time) => {
      const lost = Promise.withResolvers();
      saveChatMessage.mockReturnValue(lost.promise);
      let { say, shown } = await open();
      const sent = say('好');
      const own = { id: 5, content: '好', is_self: true, time: Date.now() };
      const come = () => arrive({ ...own, fromid: 1, toid: '2', localEcho: true });
      if (time === 'before') come();
      if (time.startsWith('only')) close();
      lost.reject(new Error());
      await sent;
      if (time === 'after') {
        expect(shown()).toMatchObject({ draft: '好', error: '消息发送失败', messages: [{ status: 'failed' }] });
        come();
      }
      if (time.startsWith('only')) {
        getChatHistory.mockResolvedValue({ list: [own], total: 1 });
        ({ shown } = await open());
      }
      expect(shown()).toMatchObject({ draft: '', error: '', messages: [{ content: '好', status: undefined }] });
    },
  );

  it('hands no text on to the chat beneath that has arrived there before the loss of its answer', async () => {
    const lost = Promise.withResolvers();
    saveChatMessage.mockReturnValue(lost.promise);
    const { shown } = await open();
    const closeBeneath = close;
    const sent = (await open()).say('好');
    await settle();
    close();
    arrive({ id: 5, content: '好', fromid: 1, toid: '2', localEcho: true });
    lost.reject(new Error());
    await sent;
    expect([shown().draft, shown().messages.length]).toEqual(['', 1]);
    closeBeneath();
  });

  it('lets a clip that failed be sent again, until it turns out to have arrived', async () => {
    const { chat, senders } = await open();
    const clip = { localUri: 'file:clip', seconds: 3 };
    uploadChatVoice.mockRejectedValueOnce(new Error()).mockResolvedValue('stored.m4a');
    saveChatMessage.mockRejectedValue(new Error());
    chat.update({ pendingVoice: clip });
    for (let count = 0; count < 2; count++) {
      await senders.sendPendingVoice();
      expect(chat.get().pendingVoice).toBe(clip);
    }
    arrive({ type: 'music', content: 'stored.m4a', id: 5, fromid: 1, toid: '2', localEcho: true });
    expect(chat.get().pendingVoice).toBeNull();
  });

  it('sends an emoji and a clip once for a double tap', async () => {
    const { chat, senders } = await open();
    await Promise.all([senders.sendFace('face.png'), senders.sendFace('face.png')]);
    uploadChatVoice.mockResolvedValue('stored.m4a');
    chat.update({ pendingVoice: { localUri: 'file:clip', seconds: 3 } });
    await Promise.all([senders.sendPendingVoice(), senders.sendPendingVoice()]);
    expect(echoed.mock.calls).toEqual([['face.png'], ['stored.m4a']]);
  });

  it('shows the stored picture as failed when only its message fails', async () => {
    uploadChatImage.mockResolvedValue('stored.png');
    saveChatMessage.mockRejectedValue(new Error());
    const { senders, shown } = await open();
    await senders.sendImage({ uri: 'file:picture' });
    expect(shown()).toMatchObject({ error: '图片发送失败', messages: [{ content: 'stored.png', status: 'failed' }] });
  });

  it('keeps echo and effect of a paid gift whose message has to wait, and does not mark it', async () => {
    const gift = { id: 5, title: '1个玫瑰', image: 'rose.png' };
    const message = createGiftSocketMessage({ gift, sec: 1, fromid: 1, toid: 2 });
    jest.mocked(sendOwedMessage).mockRejectedValue(new Error());
    const { chat, senders, shown } = await open();
    const work = { token: 'token', userId: 1, isSameAccount: () => true, ensureSameAccount: () => {} };
    await senders.sendPaidGift({ gift, sec: 1, message, work });
    expect([shown().error, shown().messages.map(({ status }) => status)]).toEqual(['', [undefined]]);
    expect(chat.get().giftEffect).toMatchObject({ id: 5 });
  });

  it('tells the next account nothing of a late send', async () => {
    const sent = (await open()).say('late');
    allowAccountSessionAccess();
    await sent;
    expect(echoed).not.toHaveBeenCalled();
  });
});

it.each([
  ['the peer', false, { fromid: 2 }, { rows: 1, others: 0, marks: 1 }],
  ['oneself, from another screen', false, { fromid: 1, toid: '2', localEcho: true }, { rows: 1, others: 0, marks: 0 }],
  ['oneself, to somebody else', false, { fromid: 1, toid: '3', localEcho: true }, { rows: 0, others: 0, marks: 0 }],
  ['somebody else', false, { fromid: 3 }, { rows: 0, others: 1, marks: 0 }],
  ['a notice', false, { fromid: 2, type: 'alltype' }, { rows: 0, others: 0, marks: 0 }],
  ['any agent, in the service chat', true, { fromid: 77, type: 'friend' }, { rows: 1, others: 0, marks: 0 }],
])('a message from %s', async (_, service, message, expected) => {
  const { chat, shown } = await open({ service });
  arrive(message);
  await settle();
  const marks = markChatMessageRead.mock.calls.length;
  expect({ rows: shown().messages.length, others: chat.get().fromOthers, marks }).toEqual(expected);
});

it('takes nothing for read under another screen, and all with one mark and one look on the way back', async () => {
  const { chat } = await open();
  chat.focus()();
  for (const time of [5, 6]) {
    reconnect();
    arrive({ fromid: 2, time });
  }
  await settle();
  expect([isPrivateConversationActive('2'), markChatMessageRead.mock.calls]).toEqual([false, []]);
  expect(getChatHistory).toHaveBeenCalledTimes(1);
  chat.focus()();
  chat.focus()();
  expect(markChatMessageRead.mock.calls).toEqual([[{ toid: '2', time: 6 }]]);
  expect(getChatHistory).toHaveBeenCalledTimes(2);
});

it('marks a burst read once', async () => {
  await open();
  for (const time of [5, 6]) arrive({ fromid: 2, time });
  await settle();
  expect(markChatMessageRead.mock.calls).toEqual([[{ toid: '2', time: 6 }]]);
});

it('shows an answer that came while the connection was down, which lifts the limit', async () => {
  getChatPeerInfo.mockResolvedValue({ is_liaoguo: 0, configInfo: { siliaoxianzhi: '0' } });
  const { chat, shown } = await open();
  getChatHistory.mockResolvedValue({ list: [{ id: 5, content: '在' }], total: 1 });
  reconnect();
  await settle();
  expect([shown().messages.length, chat.isBlocked()]).toEqual([1, false]);
});
