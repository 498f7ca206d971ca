import { act, renderHook } from '@testing-library/react-native';
import { DeviceEventEmitter } from 'react-native';

import { useTopWithoutKeyboard } from './top-without-keyboard';

it('shows the top again when the keyboard has gone', async () => {
  jest.useFakeTimers();
  const scrollTo = jest.fn();
  const { result } = await renderHook(useTopWithoutKeyboard);
  result.current.current = { scrollTo } as never;
  DeviceEventEmitter.emit('keyboardDidHide', {});
  await act(async () => jest.advanceTimersByTime(20));
  expect(scrollTo).toHaveBeenCalledWith({ y: 0, animated: false });
});
