import { request } from '@/core/api/request';
import { getMessageCounts } from '@/core/realtime/message-counts';

import {
  createGroup,
  discoverGroups,
  getChatHistory,
  getFollowerMessages,
  joinGroup,
  markAllMessagesRead,
  reviewGroupMember,
  saveChatMessage,
  saveGroupMessage,
} from './api';

jest.mock('@/core/api/request', () => ({ request: jest.fn() }));

const sent = jest.mocked(request);
const token = 'ada';
const body = () => JSON.parse(JSON.stringify(sent.mock.calls[0]?.[1]?.body));

beforeEach(() => sent.mockReset().mockResolvedValue({ code: 1 }));

it('turns a page of history into the order of a timeline, and refuses one without its total', async () => {
  const page = { data: [{ id: 3 }, { id: 2 }], total: '12' };
  sent.mockResolvedValueOnce({ code: 1, data: page });
  const history = await getChatHistory({ toid: 8, service: true, token });
  expect(history).toEqual({ list: [{ id: 2 }, { id: 3 }], total: 12 });
  expect(sent.mock.calls[0]?.[0]).toBe('/api/v2/realtime/service/history');

  for (const total of [undefined, null, '']) {
    sent.mockResolvedValueOnce({ code: 1, data: { ...page, total } });
    await expect(getChatHistory({ toid: 8, token })).rejects.toThrow('聊天记录总数缺失');
  }
  sent.mockResolvedValueOnce({ code: 1, data: {} });
  await expect(getChatHistory({ toid: 8, token })).rejects.toThrow('聊天记录加载失败');
});

it.each([
  [
    { type: 'music', content: 'a.mp3', sec: 2.6 },
    { message_type: 'music', content: 'a.mp3', duration: 3 },
  ],
  [
    { type: 'text', content: '在吗', sec: 0 },
    { message_type: 'text', content: '在吗', duration: 0 },
  ],
])('saves %p', async (message, written) => {
  expect(await saveChatMessage({ message: { ...message, toid: '8' }, token })).toBe(true);
  expect(body()).toEqual({ to_uid: '8', ...written });
});

it('counts a message as sent only when the service says so', async () => {
  const message = { type: 'text', content: '在吗', sec: 0, toid: '8' };
  sent.mockResolvedValueOnce({ code: 0, msg: '对方已拉黑你' }).mockResolvedValueOnce({ code: 0, msg: '' });
  await expect(saveChatMessage({ message, token })).rejects.toThrow('对方已拉黑你');
  await expect(saveChatMessage({ message, token })).rejects.toThrow('消息发送失败');
});

it('sends nothing that lacks what it is about', async () => {
  await expect(
    saveChatMessage({ message: { type: 'text', content: '在吗', sec: 0, toid: '' }, token }),
  ).rejects.toThrow('消息参数缺失');
  const toNoGroup = saveGroupMessage({ message: { groupId: 0, type: 'text' }, token });
  await expect(toNoGroup).rejects.toThrow('群聊消息参数缺失');
  const unknownAction = reviewGroupMember({ memberId: 1, action: 'praise' as never, token });
  await expect(unknownAction).rejects.toThrow('成员审核参数错误');
  expect(sent).not.toHaveBeenCalled();
});

it.each([
  {
    call: () => getMessageCounts({ markers: { pingtime: '5', zantime: null }, token }),
    written: { pingtime: '5', zantime: null },
  },
  { call: () => discoverGroups({ query: ' 开黑 ', page: NaN, token }), written: { query: '开黑', page: 1 } },
  {
    call: () => createGroup({ title: ' 开黑 ', token }),
    written: {
      title: '开黑',
      description: '',
      avatar_url: '',
      address: '',
      auto_join: false,
      latitude: null,
      longitude: null,
    },
  },
  { call: () => getFollowerMessages({ token }), written: { user_id: 0, page: 1 } },
])('asks with $written', async ({ call, written }) => {
  sent.mockResolvedValueOnce({ code: 1, data: { data: [], total: 0 } });
  await call();
  expect(body()).toEqual(written);
});

it('reads what joining a group told, and what it left out', async () => {
  sent.mockResolvedValueOnce({ code: 1, data: { joined: 1 } });
  expect(await joinGroup({ groupId: '9', token })).toEqual({
    groupId: 9,
    memberStatus: -1,
    joined: true,
    existing: false,
  });
  sent.mockResolvedValueOnce({ code: 1, data: { joined: '0', member_status: '0' } });
  expect(await joinGroup({ groupId: '9', token })).toMatchObject({ memberStatus: 0, joined: false });
  expect(await markAllMessagesRead({ token })).toBe(true);
});
