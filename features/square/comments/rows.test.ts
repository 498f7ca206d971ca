import { readComment } from '../records';
import { hasNewOwn, isSamePerson, withAction, withLike, withNewRows } from './rows';

const comments = (...rows: object[]) => rows.map(readComment);
const held = comments({ id: 1 }, { id: 2, child: [{ id: 3, like_num: '4' }] });

test('a new comment that a pull has brought already shows once', () => {
  const ids = (rows: typeof held) => rows.map(({ id }) => id);
  expect(ids(withNewRows(held, comments({ id: 9 }, { id: 1 })))).toEqual(['9', '1', '2']);
});

test('a like changes its own row only, and never counts below 0', () => {
  const [first, second] = withLike(held, '3', true);
  expect(first).toBe(held[0]);
  expect(second!.child).toMatchObject([{ is_like: true, like_num: 5 }]);
  expect(withLike(held, '1', false)[0]!.like_num).toBe(0);
});

test.each([
  [{ id: '2', type: 'top', num: 1, isChild: false }, [{ id: '1' }, { id: '2', is_ding: true }]],
  [{ id: '3', type: 'del', num: 0, isChild: true, parentId: '2' }, [{ id: '1' }, { id: '2', child: [] }]],
] as const)('the rows after %j', (action, rows) => expect(withAction(held, action)).toMatchObject(rows));

test('two missing ids give no rights', () => expect(isSamePerson('', '')).toBe(false));

test.each([
  ["the viewer's", { id: 9, user_id: 5 }, true],
  ["somebody else's", { id: 9, user_id: 6 }, false],
  ['an earlier one', { id: 3, user_id: 5 }, false],
])('does %s tell that a comment has arrived? %p', (_, reply, hasArrived) => {
  const now = comments({ id: 2, child: [{ ...reply, ziji_id: 5, content: '<p>好</p>' }] });
  expect(hasNewOwn(held, now, '好 ')).toBe(hasArrived);
});
