import { Alert } from 'react-native';

import { showSystemAlert as showOnPhone } from './system-alert';
import { showSystemAlert } from './system-alert.web';

it('answers with the button that was chosen in the browser', () => {
  const cancel = jest.fn();
  const remove = jest.fn();
  window.alert = jest.fn();
  window.confirm = jest.fn().mockReturnValueOnce(true).mockReturnValueOnce(false);
  const buttons = [
    { text: '取消', style: 'cancel' as const, onPress: cancel },
    { text: '移除', onPress: remove },
  ];
  showSystemAlert('移除商品', '确定移除这件商品吗？', buttons);
  expect([cancel.mock.calls.length, remove.mock.calls.length]).toEqual([0, 1]);
  showSystemAlert('移除商品', '确定移除这件商品吗？', buttons);
  expect([cancel.mock.calls.length, remove.mock.calls.length]).toEqual([1, 1]);
  expect(window.confirm).toHaveBeenLastCalledWith('移除商品\n\n确定移除这件商品吗？\n\n确定：移除 / 取消：取消');

  showSystemAlert('已移除', undefined, [{ text: '好', onPress: remove }]);
  expect(window.alert).toHaveBeenCalledWith('已移除');
  expect(remove).toHaveBeenCalledTimes(2);
});

it('takes the back key of a phone for a cancel, and a second touch for no answer', () => {
  jest.useFakeTimers();
  const show = jest.spyOn(Alert, 'alert').mockReturnValue();
  const cancel = jest.fn();
  const remove = jest.fn();
  showOnPhone('移除商品', '', [
    { text: '取消', onPress: cancel },
    { text: '移除', onPress: remove },
  ]);
  const [, , buttons, options] = show.mock.lastCall!;
  buttons![1]!.onPress!();
  expect(show).toHaveBeenCalledTimes(2);
  jest.advanceTimersByTime(1000);
  // The one whose place was taken closes too.
  options!.onDismiss!();
  expect(cancel).not.toHaveBeenCalled();
  show.mock.lastCall![3]!.onDismiss!();
  expect([cancel.mock.calls.length, remove.mock.calls.length, show.mock.calls.length]).toEqual([1, 0, 2]);
});
