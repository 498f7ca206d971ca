import { readManagement } from '../replies';
import { getReview } from './review';

const LIVE = '请先关闭房间后再修改资料';
const PENDING = ['资料修改审核中，审核通过后才能再次开播', '以下为本次提交的待审资料，审核通过前不会影响当前房间'];
const refused = { latest_revision: { status: 'rejected' } };

test.each([
  [{}, {}, '已审核', [], true],
  [{ can_edit: 0, status: 0 }, {}, '房间审核中', [], false],
  [{ open: '1' }, {}, '开播中', [LIVE], false],
  [{ open: 1 }, { pending_revision: {} }, '开播中', [LIVE, ...PENDING], false],
  [{}, { ...refused, pending_revision: {} }, '资料审核中', PENDING, false],
  [{}, refused, '已审核', ['上次修改未通过：请按要求重新提交'], true],
])('a room with %j and the revisions %j', (room, revisions, status, tips, isEditable) => {
  const management = readManagement({ room: { status: 1, can_edit: true, ...room }, ...revisions });
  expect(getReview(management.room!, management)).toEqual({ status, tips, isEditable });
});
