/*
 * Checks the group rules on raw service rows: which state and step a record leads to, how a
 * history row is normalised, and how pages of discovered groups are joined.
 */
import { discoverGroups } from '../api';
import { askForGroups, joinGroups } from './discovery';
import { getGroupStateLabel, getPrimaryAction } from './membership';
import { normalizeGroupHistoryMessage, readGroupInfo } from './records';

// Automatic mocks replace the api module, so no request goes out.
jest.mock('../api');

it.each([
  [{ is_sh: 0, is_owner: 1, group_status: 1 }, '已加入', '等待平台审核', 'none'],
  [{ group_status: '3' }, '已加入', '进入群聊', 'enter'],
  [{ is_owner: true }, '需审核', '进入群聊', 'enter'],
  [{ group_status: 0, auto_pass: 1 }, '审核中', '等待群主审核', 'none'],
  [{ group_status: 2, auto_pass: 1 }, '已拒绝', '申请未通过', 'none'],
  [{ group_status: null, auto_pass: '1' }, '自由加入', '加入群聊', 'join'],
  [{ is_owner: '0' }, '需审核', '申请加入', 'join'],
])('the group %j is listed as %s and offers %s', (fields, state, label, action) => {
  // `is_sh` comes first so that a case can override it, as the first one does with 0.
  const group = readGroupInfo({ is_sh: '1', ...fields });
  expect(getGroupStateLabel(group)).toBe(state);
  expect(getPrimaryAction(group)).toEqual({ label, action, disabled: action === 'none' });
});

it('takes the first of a list of pictures', () => {
  expect(readGroupInfo({ image: [' a.png ', 'b.png'] }).image).toBe('a.png');
});

it.each([
  [{}, { type: 'text', content: '', fromname: '', id: undefined, is_self: false }],
  [
    { message_type: 'voice', duration: '7', message_id: 4, time: 99 },
    { type: 'music', sec: 7, id: '4', time: 99 },
  ],
  [
    { type: '', typebody: 'image', data: 'a.png' },
    { type: 'image', content: 'a.png' },
  ],
  [
    { type: 'gift', content: { id: 3 } },
    { type: 'liwuuser', content: { id: 3 } },
  ],
  [{ from_uid: 1 }, { is_self: true }],
  [{ sender: { uid: 2, nickname: 2046, avatar: 'b.png' } }, { fromid: '2', fromname: '2046', fromhead: 'b.png' }],
])('reads the history row %j', (row, message) => {
  // The user's id is '1', which makes the row with `from_uid` 1 an own one. Fields that a case
  // doesn't name aren't compared.
  expect(normalizeGroupHistoryMessage(row, '1')).toMatchObject(message);
});

it('lists a group once, counts every row that came, and ends at an empty page', async () => {
  const page = (...list: { id?: number }[]) => {
    jest.mocked(discoverGroups).mockResolvedValue({ list, total: 9 });
    return askForGroups('', 1);
  };
  // The later page is the first argument. Its 2 is dropped as a repeat and its row without an id
  // stays, giving five rows, while the count takes all 3 + 3 = 6.
  const both = joinGroups(await page({ id: 2 }, {}, { id: 3 }), await page({ id: 1 }, {}, { id: 2 }));
  expect(both.rows.map(({ id }) => id)).toEqual(['1', '', '2', '', '3']);
  expect(both).toMatchObject({ loadedCount: 6, total: 9 });
  // An empty page sets the total to 0 although the service still says 9.
  expect(joinGroups(await page(), both).total).toBe(0);
});
