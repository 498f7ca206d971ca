import { act, renderHook } from '@testing-library/react-native';

import { allowAccountSessionAccess } from '@/core/account/guard';
import { switchTeenMode } from '@/core/account/teen-mode';
import { ApiError } from '@/core/api/api-error';

import { hasPassword, readSettings } from './records';
import { useSettings } from './use-settings';

/** The service acts when a request reaches it, and its reply can wait. */
const mockWorld = { service: 0, phone: 0, requests: [] as Record<'arrive' | 'answer' | 'fail', () => void>[] };
function mockRequest<T>(perform: () => T) {
  let reply: T;
  return new Promise<T>((resolve, reject) =>
    mockWorld.requests.push({
      arrive: () => (reply = perform()),
      answer: () => resolve(reply),
      fail: () => reject(new ApiError('请求超时')),
    }),
  );
}

jest.mock('expo-router', () => ({ useFocusEffect: () => {} }));
jest.mock('@/core/account/session', () => ({
  readSession: async () => ({ loginToken: 'token' }),
}));
jest.mock('@/core/account/lifecycle', () => ({
  writeAccountTeenMode: async (flag: number) => (mockWorld.phone = flag),
}));
jest.mock('@/core/profile/mine', () => ({
  getMineSettings: () => mockRequest(() => ({ is_qsn: mockWorld.service })),
  updateTeenMode: ({ key }: { key: number }) => mockRequest(() => (mockWorld.service = key)),
}));

test.each([
  ['load', 'change'],
  ['change', 'load'],
  ['change', 'load on the next screen'],
])('the teen flag is what the service confirmed last: %s, then %s, and the load is slow', async (...order) => {
  allowAccountSessionAccess();
  Object.assign(mockWorld, { service: 0, phone: 0, requests: [] });
  const screen = (await renderHook(useSettings)).result;
  const nextScreen = (await renderHook(useSettings)).result;
  const sent: Record<string, (typeof mockWorld.requests)[number] | undefined> = {};

  for (const step of order) {
    await act(async () => {
      if (step === 'change') void screen.current.write(() => switchTeenMode({ key: 1, password: '1234' }));
      else void (step === 'load' ? screen : nextScreen).current.reload();
    });
    sent[step === 'change' ? 'change' : 'load'] = mockWorld.requests.pop();
  }
  sent.load?.arrive();
  sent.change!.arrive();
  await act(async () => sent.change!.answer());
  await act(async () => sent.load?.answer());
  for (const waiting of mockWorld.requests) {
    waiting.arrive();
    await act(async () => waiting.answer());
  }
  expect(mockWorld.phone).toBe(1);
  // A change ends the load that runs, but not for good.
  const loading = order.includes('load on the next screen') ? nextScreen : screen;
  expect(loading.current.load.is).toBe('ready');
});

test('a refresh that fails leaves a switch where it was put back meanwhile', async () => {
  allowAccountSessionAccess();
  const { result } = await renderHook(useSettings);
  await act(async () => void result.current.reload());
  await act(async () => mockWorld.requests.pop()!.answer());

  await act(async () => result.current.show({ pushEnabled: true }));
  await act(async () => void result.current.reload());
  await act(async () => result.current.show({ pushEnabled: false }));
  await act(async () => mockWorld.requests.pop()!.fail());
  expect(result.current).toMatchObject({ notice: '请求超时', load: { data: { pushEnabled: false } } });
});

test.each([
  [2, 1, false],
  ['1', 0, true],
  ['', 1, false],
  [null, 0, false],
  [undefined, undefined, true],
])('registration type %p in the configuration and %p in the settings: password %p', (configured, regtype, offered) => {
  expect(hasPassword(configured, readSettings({ regtype }))).toBe(offered);
});
