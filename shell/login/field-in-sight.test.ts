import { act, renderHook } from '@testing-library/react-native';
import { DeviceEventEmitter, type FocusEvent } from 'react-native';

import { useFieldInSight } from './field-in-sight';

it('keeps the field in use above the keyboard, and shows the top again without one', async () => {
  jest.useFakeTimers();
  const page = { scrollTo: jest.fn(), scrollResponderScrollNativeHandleToKeyboard: jest.fn() };
  const { result } = await renderHook(useFieldInSight);
  result.current.page.current = page as never;
  const focus = (field: number) => result.current.follow({ currentTarget: field } as FocusEvent);
  const keyboard = (event: string) => DeviceEventEmitter.emit(event, { endCoordinates: { screenY: 500 } });
  const nextFrame = () => act(async () => jest.advanceTimersByTime(20));

  focus(1);
  await nextFrame();
  expect(page.scrollResponderScrollNativeHandleToKeyboard).not.toHaveBeenCalled();
  keyboard('keyboardDidShow');
  await nextFrame();
  focus(2);
  await nextFrame();
  expect(page.scrollResponderScrollNativeHandleToKeyboard.mock.calls).toEqual([
    [1, 24, true],
    [2, 24, true],
  ]);

  keyboard('keyboardDidHide');
  await nextFrame();
  expect(page.scrollTo).toHaveBeenCalledWith({ y: 0, animated: false });
});
