import { DateTimePickerAndroid } from '@react-native-community/datetimepicker';
import { fireEvent, render, screen } from '@testing-library/react-native';

import { DateTimeField } from './date-time-field';

jest.mock('@react-native-community/datetimepicker', () => ({ DateTimePickerAndroid: { open: jest.fn() } }));

function answerDialog(mode: string, startsAt: string, chosen: string) {
  const [dialog] = jest.mocked(DateTimePickerAndroid.open).mock.lastCall!;
  expect(dialog).toMatchObject({ mode, value: new Date(startsAt), timeZoneName: 'Asia/Shanghai' });
  dialog.onValueChange?.({} as never, new Date(chosen));
}

it('asks for the day, then for the time, and tells both in UTC+8', async () => {
  const onChange = jest.fn();
  await render(<DateTimeField label="开始时间" value="2026-03-08 00:30" onChange={onChange} />);
  await fireEvent.press(screen.getByLabelText('开始时间'));
  answerDialog('date', '2026-03-07T16:30Z', '2026-03-09T16:30Z');
  expect(onChange).not.toHaveBeenCalled();
  answerDialog('time', '2026-03-09T16:30Z', '2026-03-09T23:05Z');
  expect(onChange).toHaveBeenCalledWith('2026-03-10 07:05');
});
