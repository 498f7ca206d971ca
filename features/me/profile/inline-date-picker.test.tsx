import { fireEvent, render, screen } from '@testing-library/react-native';

import { getCalendarMonth } from './calendar';
import { InlineDatePicker } from './inline-date-picker';

const press = (label: string) => fireEvent.press(screen.getByLabelText(label));

test.each([
  [new Date(2000, 9, 9), 6, 31],
  [new Date(2000, 4, 1), 0, 31],
  [new Date(2000, 1, 1), 1, 29],
])('the month of %s has %d blanks before its %d days', (date, leadingBlankCount, daysInMonth) =>
  expect(getCalendarMonth(date)).toMatchObject({ leadingBlankCount, daysInMonth }),
);

test('leads over year and month to a day, with both bounds counting as whole days', async () => {
  const onChange = jest.fn();
  const bounds = { minimumDate: new Date(2003, 2, 5, 18), maximumDate: new Date(2003, 2, 9, 6) };
  await render(<InlineDatePicker value={new Date(2000, 0, 31)} onChange={onChange} {...bounds} />);
  expect(screen.getByLabelText('2000 年 1 月 31 日')).toBeSelected();

  await press('切换年份选择');
  expect(screen.getByLabelText('2004 年')).toBeDisabled();
  await press('2003 年');
  expect(screen.getByLabelText('2003 年 1 月')).toBeDisabled();
  await press('2003 年 3 月');
  for (const day of [4, 5, 9, 10]) await press(`2003 年 3 月 ${day} 日`);
  expect(onChange.mock.calls).toEqual([[new Date(2003, 2, 5)], [new Date(2003, 2, 9)]]);
});

test('another value moves the month but not the view; the same value moves nothing', async () => {
  const picker = (year: number) => <InlineDatePicker value={new Date(year, 0, 31)} onChange={() => {}} />;
  await render(picker(2000));
  await press('上一月');
  await screen.rerender(picker(2000));
  expect(screen.getByText('1999 年 12 月')).toBeVisible();

  await press('切换年份选择');
  await press('上一个十年');
  expect(screen.getByText('1980 - 1989')).toBeVisible();
  await screen.rerender(picker(2013));
  expect(screen.getByText('2010 - 2019')).toBeVisible();
});
