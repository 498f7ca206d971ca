import { formatChatMessageTime, parseChatMessageTime, shouldShowMessageTime } from './message-time';

const now = new Date(2024, 2, 8, 22, 0);
const ago = (ms: number) => now.getTime() - ms;

it.each([
  [ago(600_000), '刚刚'],
  [ago(600_001), '10分钟前'],
  [ago(3_599_999), '59分钟前'],
  [ago(3_600_000), '1小时前'],
  [ago(35_999_999), '9小时前'],
  [ago(36_000_000), '12:00'],
  [ago(-60_000), '22:01'],
  [ago(0) / 1000, '刚刚'],
  [String(ago(0)), '刚刚'],
  [now.toISOString(), '刚刚'],
  ['2024-03-07 23:50:00', '昨天 23:50'],
  ['2024/3/6 9:05', '03-06 09:05'],
  ['2023-12-31 23:59:00', '2023-12-31 23:59'],
  ['not a time', ''],
  [0, ''],
])('labels %s as "%s"', (value, label) => {
  expect(formatChatMessageTime(value, now)).toBe(label);
});

it('takes no short number in a text for a timestamp', () => {
  expect(parseChatMessageTime('170000000')).toBeNull();
});

it('shows the time first, after five minutes and every eighth row, but not beside an unreadable one', () => {
  const minutes = [0, 1, 6, 7, null, 30, 31, 32, 33, 34];
  const messages = minutes.map((minute) => ({ time: minute === null ? '' : 1_700_000_000 + minute * 60 }));
  expect([...messages.keys()].filter((index) => shouldShowMessageTime(messages, index))).toEqual([0, 2, 8]);
});
