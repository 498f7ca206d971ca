/*
 * Checks what an income page must hold to be read at all, and what an order in it may lack.
 */
import { readIncomePage } from './records';

const PAGE = { venue_id: '7', page: 1, page_size: 20, total: 1, paid_amount: 0, share_amount: 0, balance: 0 };

test('the venue may be named as text, and an amount that an order leaves out is not 0', () => {
  const { items } = readIncomePage({ ...PAGE, items: [{ paid_amount: '12.5' }] }, 7, 1);
  expect(items).toMatchObject([{ paid_amount: 12.5, share_amount: null }]);
});

// Each row spoils one field of a good page. Text such as '20' is no number here.
test.each([{ page_size: '20' }, { balance: '3' }, { venue_id: 8 }, { page: 2 }, { total: null }, { items: null }])(
  'an income page with %j is refused',
  (changes) => {
    expect(() => readIncomePage({ ...PAGE, items: [], ...changes }, 7, 1)).toThrow('网吧收益数据不完整，请刷新重试');
  },
);
