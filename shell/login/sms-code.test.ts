import { act, renderHook } from '@testing-library/react-native';

import { useSmsCode } from './sms-code';

jest.mock('@/core/account/sign-in', () => ({ requestSmsCode: async () => {} }));

it('counts the time that the app was out of sight, where its timers stand still', async () => {
  jest.useFakeTimers();
  const { result } = await renderHook(() => useSmsCode(() => {}));
  await act(() => result.current.send('13800000001'));
  expect(result.current.label).toBe('60s');
  jest.setSystemTime(Date.now() + 15_000);
  await act(() => jest.advanceTimersByTimeAsync(1000));
  expect(result.current.label).toBe('44s');
  await act(() => jest.advanceTimersByTimeAsync(44_000));
  expect(result.current).toMatchObject({ label: '获取验证码', disabled: false });
});
