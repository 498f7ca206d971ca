import { act, fireEvent, render, screen, userEvent } from '@testing-library/react-native';
import { DeviceEventEmitter } from 'react-native';

import { AppDialog } from './dialog';
import { formatProgressBytes } from './dialog-progress';
import { AppWideOverlays } from './modal';

it('leaves closing to its caller and ignores taps on a button that is busy', async () => {
  const user = userEvent.setup();
  const onRequestClose = jest.fn();
  const pay = jest.fn();
  const later = jest.fn();
  const dialog = (dismissOnBackdropPress: boolean) => (
    <AppDialog
      visible
      title="支付"
      actions={[
        { label: '稍后', onPress: later },
        { label: '支付中', onPress: pay, loading: true, disabled: false },
      ]}
      dismissOnBackdropPress={dismissOnBackdropPress}
      onRequestClose={onRequestClose}
    />
  );
  await render(dialog(true), { wrapper: AppWideOverlays });
  await user.press(screen.getByText('支付中'));
  await user.press(screen.getByText('稍后'));
  expect([pay.mock.calls.length, later.mock.calls.length]).toEqual([0, 1]);
  expect(onRequestClose).not.toHaveBeenCalled();

  await user.press(screen.getByRole('button', { name: '关闭弹框' }));
  expect(onRequestClose).toHaveBeenCalledTimes(1);
  expect(screen.getByText('支付')).toBeTruthy();

  await screen.rerender(dialog(false));
  expect(screen.queryByRole('button', { name: '关闭弹框' })).toBeNull();
});

it('stands in the room that the keyboard leaves', async () => {
  await render(<AppDialog visible title="举报" />, { wrapper: AppWideOverlays });
  const [layer] = screen.container.queryAll(({ props }) => props.accessibilityRole === 'alert');
  await fireEvent(layer!, 'layout', { persist() {}, nativeEvent: { layout: { y: 0, height: 800 } } });
  await act(async () => DeviceEventEmitter.emit('keyboardDidShow', { endCoordinates: { screenY: 500 } }));
  expect(layer).toHaveStyle({ paddingBottom: 300 });
});

it('shows a dialog of a variant that it does not know', async () => {
  const dialog = <AppDialog visible variant={'blue' as 'dark'} actions={[{ label: '知道了', onPress: jest.fn() }]} />;
  await render(dialog, { wrapper: AppWideOverlays });
  screen.getByText('知道了');
});

it.each([
  [undefined, '0 B'],
  [-1, '0 B'],
  [1023.9, '1023 B'],
  [1024, '1.0 KB'],
  [1536, '1.5 KB'],
  [10 * 1024 - 1, '10.0 KB'],
  [10 * 1024, '10 KB'],
  [5 * 1024 ** 2, '5.0 MB'],
  [1024 ** 4, '1024 GB'],
])('writes %s bytes as %s', (bytes, text) => {
  expect(formatProgressBytes(bytes)).toBe(text);
});
