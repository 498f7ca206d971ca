import { changePlatformTeam, readPlatformTeam, sendPlatformTeamMessage } from './api';

jest.mock('@/core/account/session', () => ({ getSessionToken: async () => 'secret' }));

const network = jest.spyOn(globalThis, 'fetch');

function answer(data: unknown, code = 200) {
  network.mockClear().mockImplementation(async () => new Response(JSON.stringify({ code, data })));
}

it.each([
  ['list?keyword=&page=1', '战队加载失败', () => readPlatformTeam('list', { keyword: '', sort: null, page: 1 })],
  ['cancel-application', '战队操作失败', () => changePlatformTeam('cancel-application')],
  ['messages', '消息发送失败', () => sendPlatformTeamMessage({ teamId: 3, channel: 'all', content: '好' })],
])('asks for %s with the token, and words a silent refusal "%s"', async (path, text, call) => {
  answer(null, 0);
  await expect(call()).rejects.toThrow(text);
  const [address, { headers } = {}] = network.mock.lastCall!;
  expect(String(address).split('/api/v4/platform-team/')[1]).toBe(path);
  expect(new Headers(headers).get('token')).toBe('secret');
});

it('sends nothing for a query or an action that it does not know', async () => {
  answer(null);
  await expect(readPlatformTeam('toString' as never)).rejects.toThrow('不支持的战队查询');
  await expect(changePlatformTeam('cancel' as never)).rejects.toThrow('不支持的战队操作');
  expect(network).not.toHaveBeenCalled();
});

it('takes the regions from the catalogue', async () => {
  const items = [{ code: '440000', name: '广东省', cities: [] }];
  answer({ version: '1', coverage: {}, items });
  expect((await readPlatformTeam('regions')).provinces).toEqual(items);
  expect(network.mock.calls.map(([address]) => new URL(String(address)).pathname)).toEqual(['/api/v1/regions']);
});
