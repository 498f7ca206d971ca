/*
 * Checks the lock in useAction: the second press finds a name already in the store and returns
 * without calling its work. The promise stays open until the test rejects it, so the busy state
 * can be seen before the failure frees it.
 */
import { act, renderHook } from '@testing-library/react-native';

import { useAction } from './use-action';

it('runs one action for two presses in one frame, and is free again after a failure', async () => {
  const { result } = await renderHook(() => useAction());
  const [, run] = result.current;
  const reply = Promise.withResolvers<void>();
  const pay = jest.fn(() => reply.promise);

  let first: Promise<void>;
  await act(async () => {
    first = run('pay', pay);
    void run('pay', pay);
  });
  expect(pay).toHaveBeenCalledTimes(1);
  expect(result.current[0]).toBe('pay');

  reply.reject(new Error('lost'));
  await act(() => expect(first).rejects.toThrow('lost'));
  expect(result.current[0]).toBeNull();
});
