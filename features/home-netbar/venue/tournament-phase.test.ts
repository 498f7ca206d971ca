import { readListItem } from '@/features/tournaments/records';

import { normalizeNetbarTournament } from './tournament-phase';

it.each([
  [{ signup_start_time: 100, signup_end_time: 101, start_date: 200 }, '报名中'],
  [{ signup_start_time: 50, signup_end_time: 100, start_date: 101 }, '未开始'],
  [{ signup_end_time: 200, start_date: 100, end_date: '100' }, '进行中'],
  [{ end_date: 99 }, '已结束'],
  [{ start_date: 50 }, ''],
  [{ end_date: 200 }, ''],
  [{ end_date: 99, event_status: 'running' }, '进行中'],
  [{ end_date: 99, event_status_text: '已取消' }, '已取消'],
])('in second 100, %j shows "%s"', (record, text) => {
  jest.spyOn(Date, 'now').mockReturnValue(100_999);
  expect(normalizeNetbarTournament(readListItem(record)).event_status_text).toBe(text);
});
