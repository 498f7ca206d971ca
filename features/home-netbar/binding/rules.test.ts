/*
 * Holds the binding rules to their refusals and verdicts. Sound fixtures are spread with one
 * oddity at a time, so each case shows which message a single wrong field leads to. The last table
 * walks a companion's own binding through the status reader and then the judgement, as the two are
 * meant to be chained.
 */
import {
  type BindingStatus,
  type NetbarPlayer,
  judgeBinding,
  netbarPlayerProfileRoute,
  readNetbarPlayerStatus,
  readNetbarPlayers,
} from './rules';

/**
 * The id is the largest one accepted, 2147483647; a case below goes one higher and is refused.
 * `talvo_id` is left out so that its default is exercised.
 */
const row = { id: 2 ** 31 - 1, venue_id: 7, player_user_id: 42, status: 'bound', nickname: '', avatar: '' } as const;
const page = { page: 1, page_size: 20, total: 1, items: [row] };
const relation = { id: 1, venue_id: 7, player_user_id: 42, venue_name: '蓝鲸', venue_status: 'active' };

const ODD_PAGE = '网吧陪玩列表响应异常，请刷新重试';
const ODD_ROW = '网吧陪玩归属或状态已变化，请刷新';

it('keeps the known fields of a sound page, and wants the venue named in an owner’s only', () => {
  const read = readNetbarPlayers({ ...page, items: [{ ...row, mobile: '138' }] }, 7, 1);
  expect(read).toEqual({ ...page, items: [{ ...row, talvo_id: '' }] });
  expect(() => readNetbarPlayers({ ...page, venue_id: 8 }, 7, 1, 'bound', true)).toThrow(ODD_PAGE);
});

// The 21 rows are also duplicates of each other, yet they give the page message, because the size
// is checked before any row. The row with id 2 fails for repeating player 42 under another
// binding.
it.each([
  [{ page: '1' }, ODD_PAGE],
  [{ page: 2 }, ODD_PAGE],
  [{ page_size: '20' }, ODD_PAGE],
  [{ total: -1 }, ODD_PAGE],
  [{ items: Array.from({ length: 21 }, () => row) }, ODD_PAGE],
  [{ items: [row, null] }, ODD_ROW],
  [{ items: [row, { ...row, id: 2 }] }, ODD_ROW],
  [{ items: [{ ...row, id: 2 ** 31 }] }, ODD_ROW],
  [{ items: [{ ...row, player_user_id: '42' }] }, ODD_ROW],
  [{ items: [{ ...row, venue_id: 8 }] }, ODD_ROW],
  [{ items: [{ ...row, status: 'pending' }] }, ODD_ROW],
  [{ items: [{ ...row, talvo_id: 880014 }] }, ODD_ROW],
])('refuses a page whole (%#)', (oddity, message) => {
  expect(() => readNetbarPlayers({ ...page, ...oddity }, 7, 1)).toThrow(message);
});

// A missing `relation` is refused, unlike an explicit null.
it.each([
  [{ eligible: 1, relation: null }, '陪玩资格读取异常，请重试'],
  [{ eligible: true }, '网吧绑定状态读取异常，请刷新'],
  [{ eligible: true, relation: { ...relation, status: 'cancelled' } }, '网吧绑定状态读取异常，请刷新'],
  [{ eligible: true, relation: { ...relation, status: 'toString' } }, '网吧绑定状态读取异常，请刷新'],
])('refuses the status %j', (reply, message) => {
  expect(() => readNetbarPlayerStatus(reply)).toThrow(message);
});

it.each<Partial<NetbarPlayer>>([{ status: 'pending' }, { venue_id: 8 }])('opens no profile for %j', (oddity) => {
  expect(() => netbarPlayerProfileRoute({ ...row, talvo_id: '', ...oddity }, 7)).toThrow(
    '该陪玩不属于当前网吧，请刷新',
  );
});

// The columns are eligibility, the status of the binding at venue 7, the venue on show, and the
// expected verdict and note.
it.each<[boolean, BindingStatus | null, number | null, boolean, string]>([
  [false, null, 7, false, '仅符合平台陪玩资格的账号可以申请绑定。'],
  [true, null, 7, true, ''],
  [true, 'pending', 7, false, '等待网吧负责人审核。'],
  [true, 'pending', 8, false, '已申请其他网吧，等待该店负责人审核。'],
  [true, 'bound', 8, false, '当前绑定在其他网吧，可先解除后申请本店。'],
  [true, 'bound', null, false, ''],
  [true, 'rejected', 8, true, ''],
  [true, 'unbound', null, false, '进入营业网吧详情，即可申请绑定。'],
])('eligible %s, %s at venue 7, on the page of venue %s', (eligible, status, venueId, mayApply, note) => {
  // A null status falls through `&&` and becomes a null relation, which is how having no binding
  // is written.
  const own = readNetbarPlayerStatus({ eligible, relation: status && { ...relation, status } });
  expect(judgeBinding(own, venueId)).toMatchObject({ mayApply, note });
});
