/** Everything here goes by the device's own calendar days. January is 0. */

export const normalizeDate = (date: Date) => new Date(date.getFullYear(), date.getMonth(), date.getDate());

const dayOf = (date: Date) => normalizeDate(date).getTime();

export const isSameDate = (one: Date, other: Date) => dayOf(one) === dayOf(other);

/** Whether any day from `start` to `end` lies within the bounds, which count as whole days. */
export const isDateRangeSelectable = (start: Date, end: Date, minimumDate?: Date, maximumDate?: Date) =>
  Math.max(dayOf(start), minimumDate ? dayOf(minimumDate) : -Infinity) <=
  Math.min(dayOf(end), maximumDate ? dayOf(maximumDate) : Infinity);

export const isSelectableDate = (date: Date, minimumDate?: Date, maximumDate?: Date) =>
  isDateRangeSelectable(date, date, minimumDate, maximumDate);

export const getYearRange = (year: number) => ({ start: new Date(year, 0, 1), end: new Date(year, 11, 31) });

export const getMonthRange = (year: number, month: number) => ({
  start: new Date(year, month, 1),
  end: new Date(year, month + 1, 0),
});

/** Weeks begin on Monday. */
export function getCalendarMonth(date: Date) {
  const [year, month] = [date.getFullYear(), date.getMonth()];
  const { start, end } = getMonthRange(year, month);
  return { year, month, daysInMonth: end.getDate(), leadingBlankCount: (start.getDay() + 6) % 7 };
}

export function shiftCalendarMonth(date: Date, months: number) {
  const shifted = new Date(date.getFullYear(), date.getMonth() + months, 1);
  return { year: shifted.getFullYear(), month: shifted.getMonth() };
}
