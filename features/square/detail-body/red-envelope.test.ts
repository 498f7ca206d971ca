import { act, renderHook } from '@testing-library/react-native';

import { useEnvelope } from './red-envelope';

jest.mock('@/ui/overlay/modal', () => ({}));

test('a claim that is answered while its window fades out still shows what was won', async () => {
  jest.useFakeTimers();
  const { result } = await renderHook(() => useEnvelope(async () => '12.3'));
  await act(() => result.current.open());
  // As the window's last view does when it is unmounted.
  await act(() => result.current.progress.stopAnimation());
  await act(() => jest.advanceTimersByTimeAsync(999));
  expect(result.current.face.is).toBe('turning unseen');
  await act(() => jest.advanceTimersByTimeAsync(1));
  expect(result.current.face).toEqual({ is: 'result', amount: '12.3' });
});
