import { act, renderHook } from '@testing-library/react-native';
import { DeviceEventEmitter, type FocusEvent } from 'react-native';

import { useFieldInSight } from './field-in-sight';

it('keeps the field in use above the keyboard, on a page under a header too', async () => {
  jest.useFakeTimers();
  const scroll = jest.fn();
  const page = {
    measureInWindow: (tell: (left: number, top: number) => void) => tell(0, 80),
    scrollResponderScrollNativeHandleToKeyboard: scroll,
  };
  const { result } = await renderHook(() => useFieldInSight({ current: page as never }));
  const field = (target: number) => ({ target }) as FocusEvent;
  const showKeyboard = () => DeviceEventEmitter.emit('keyboardDidShow', { endCoordinates: { screenY: 500 } });
  const nextFrame = () => act(async () => jest.advanceTimersByTime(20));

  result.current.onFocus(field(1));
  await nextFrame();
  expect(scroll).not.toHaveBeenCalled();
  showKeyboard();
  await nextFrame();
  result.current.onFocus(field(2));
  result.current.onBlur(field(1));
  await nextFrame();
  result.current.onBlur(field(2));
  showKeyboard();
  await nextFrame();
  expect(scroll.mock.calls).toEqual([
    [1, 104, true],
    [2, 104, true],
  ]);
});
