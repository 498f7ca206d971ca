import { act, renderHook } from '@testing-library/react-native';

import { readSession } from '@/core/account/session';

import { markProfileVisibilityRefresh } from '../people/profile-visibility';
import { useRefreshOnFocus } from './refresh-on-focus';

jest.mock('@/core/account/session', () => ({ readSession: jest.fn() }));

let focus: () => () => void;
jest.mock('expo-router', () => ({
  useFocusEffect: (effect: typeof focus) => {
    focus = effect;
  },
}));

const signIn = (userId?: number) =>
  jest.mocked(readSession).mockImplementation(async () => (userId ? ({ userId } as never) : null));

it('reloads for what its own account blocked since, on the focus that lasts, until that has come', async () => {
  const reload = jest.fn(async () => true);
  await renderHook(() => useRefreshOnFocus(reload));
  const visit = async () => {
    const leave = focus();
    await act(async () => {});
    leave();
    return reload.mock.calls.length;
  };

  signIn(1);
  expect(await visit()).toBe(0);

  markProfileVisibilityRefresh({ accountId: 1 });
  expect(markProfileVisibilityRefresh({ accountId: '1' })).toBe(2);
  focus()();
  await act(async () => {});
  expect(reload).not.toHaveBeenCalled();
  reload.mockResolvedValueOnce(false);
  expect([await visit(), await visit(), await visit()]).toEqual([1, 2, 2]);

  signIn();
  expect(await visit()).toBe(2);

  signIn(2);
  expect(await visit()).toBe(2);
  expect(markProfileVisibilityRefresh({ accountId: 2 })).toBe(1);
  expect([await visit(), await visit()]).toEqual([3, 3]);
});
