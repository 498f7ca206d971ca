import { formatChatTime, readGroupConversation } from './conversations';
import { appendNotices, readNotice, readNoticeType } from './notices';

const now = new Date(2026, 3, 1, 0, 30);
const seconds = (...moment: [number, number, number, number]) => String(+new Date(2026, ...moment) / 1000);

it.each([
  [seconds(3, 1, 0, 5), '00:05'],
  [`${seconds(3, 1, 0, 5)}000`, '00:05'],
  [seconds(2, 31, 23, 59), '昨天'],
  [seconds(2, 7, 9, 5), '3-7'],
  ['刚刚', '刚刚'],
  ['', ''],
])('labels the time %p with %p', (time, label) => expect(formatChatTime(time, now)).toBe(label));

it.each([
  [{ message_type: 'gift', type: 'text', content: { id: 1 } }, '礼物'],
  [{ type: 'music', content: 'a.wav' }, '语音'],
  [{ type: 'text', content: { id: 1 } }, '暂无消息'],
  [null, '暂无消息'],
])("previews a group's %j as %p", (last_message, preview) =>
  expect(readGroupConversation({ last_message }).preview).toBe(preview),
);

const squad = { id: 4, notification_type: 'platform_squad', squad_id: 15, category_id: 3, comp_id: 7 };

it.each([
  ['2', squad, '/events/registration-detail'],
  ['2', { ...squad, squad_id: '015', goods_id: 9 }, '/policy-detail'],
  ['2', { goods_id: 9 }, '/circle/details'],
  ['3', { id: 4, goods_id: 9 }, '/home/user-profile'],
  ['7', { id: 4 }, '/home/user-profile'],
  ['x', { id: 4 }, '/home/user-profile'],
  ['', { ...squad, goods_id: 9 }, '/circle/details'],
  ['1', { id: 4, goods_id: 0 }, null],
])('leads a notice of type %p with %j to %p', (type, row, pathname) =>
  expect(readNotice(readNoticeType(type), row).target).toEqual(pathname && expect.objectContaining({ pathname })),
);

it('drops the notices that a further page repeats, but none without an id', () => {
  const pageOf = (page: number, ...rows: object[]) => ({
    page,
    hasMore: true,
    rows: rows.map((row) => readNotice(0, { ...row })),
  });
  const { rows } = appendNotices(pageOf(2, { id: '2' }, { aid: 3, id: 1 }, {}), pageOf(1, { id: 1 }, {}, { id: 2 }));
  expect(rows.map(({ key }) => key)).toEqual(['1', '', '2', '3', '']);
});
