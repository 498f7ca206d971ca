import { controlsOf } from './order-controls';
import { readGameOrder, readOrderPage } from './records';

test.each([
  [1, { status: 0, is_tui: 0 }, ['等待接单', 'buyerRefund']],
  [1, { status: null, is_tui: '' }, ['等待接单', 'buyerRefund']],
  [1, { status: '0', is_tui: '1' }, ['等待确认退款']],
  [1, { status: 0 }, []],
  [1, { is_tui: 0 }, []],
  [1, { status: 1, is_tui: 1 }, ['buyerComplete']],
  [1, { status: 2, p_time: '0' }, ['orderAgain', 'review']],
  [1, { status: 2 }, ['orderAgain']],
  [1, { status: 3, is_tui: 0 }, []],
  [2, { status: 0, is_tui: 1 }, ['serviceAccept']],
  [2, { status: 1, is_tui: 0, sell_id: 7 }, ['serviceComplete', 'serviceRefund']],
  [2, { status: 1, is_tui: 0, sell_id: 8 }, ['serviceRefund']],
  [2, { status: 1, is_tui: 1, sell_id: 7 }, []],
  [3, { status: 0, is_tui: 0 }, []],
])('side %i of %j is offered %j', (side, order, offered) => {
  const { note, buttons } = controlsOf(readGameOrder(order), side, '7');
  expect(note ? [note, ...buttons] : buttons).toEqual(offered);
});

test("the global configuration names a currency before the list's own", () => {
  const page = { data: 'none', configInfo: { site_moneyname: '金币', gift_tixian_name: '礼物币' } };
  expect(readOrderPage(page, { site_moneyname: '钻石' })).toEqual({
    orders: [],
    currencies: { site_moneyname: '钻石', gift_tixian_name: '礼物币' },
  });
});
