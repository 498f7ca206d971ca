import { readSquad, readSquadPayment } from './squad-records';
import {
  canWithdrawSquadRegistration,
  selectSquadRegistration,
  squadPaymentText,
  squadPreviousPaymentText,
} from './squad-rules';

it.each([
  [{ amount_diamonds: '300' }, '费用待确认', '上次报名费用待确认'],
  [{ status: 'pending' }, '付款状态待确认', '上次报名付款状态待确认'],
  [{ amount_diamonds: 0, status: 'refunded' }, '免费报名已退回，无需退款', '上次为免费报名，无需退款'],
  [{ amount_diamonds: 0, discount_diamonds: 50 }, '已支付 0 钻石', '上次报名已支付 0 钻石'],
  [{ status: 'refunded', refund_pending: true }, '已退还 300 钻石 · 退款处理中', '上次报名费 300 钻石退款处理中'],
  [{ status: 'refunded', refund_pending: '0' }, '已退还 300 钻石', '上次报名费 300 钻石已退还原付款账户'],
  [{ status: 'refunded', discount_diamonds: 5 }, '已退还 300 钻石', '上次实付 300 钻石已退还，抵用券已退回持有人'],
])('words a payment with %j', (change, present, previous) => {
  const payment = readSquadPayment({ amount_diamonds: 300, status: 'paid', ...change });
  expect([squadPaymentText(payment), squadPreviousPaymentText(payment)]).toEqual([present, previous]);
});

it.each([
  [{}, true],
  [{ can_withdraw: 1 }, false],
  [{ status: 'locked' }, false],
  [{ qualification_status: 'cancelled' }, false],
  [{ payment: { status: 'pending' } }, false],
])('a squad with %j may be withdrawn: %s', (change, may) => {
  const squad = readSquad({ status: 'approved', can_withdraw: true, ...change });
  expect(canWithdrawSquadRegistration(squad, true, false)).toBe(may);
  expect(canWithdrawSquadRegistration(squad, true, true)).toBe(false);
});

describe('selecting a squad', () => {
  const listWith = (change: object) => ({
    category: { id: '3' },
    team: { is_captain: '0' },
    list: [null, { id: 5, members: [], status: 'approved', review_reason: '旧的', ...change }],
  });

  it.each([
    [{}, '报名审核通过', ''],
    [{ status: 'constructor' }, '报名状态待确认', ''],
    [{ status: 'rejected', review_reason: '' }, '报名已驳回', '请联系赛事运营确认驳回原因'],
    [{ qualification_status: 'cancelled', qualification_reason: '代打' }, '参赛资格已取消', '代打'],
  ])('tells %j as %s', (change, title, reason) => {
    expect(selectSquadRegistration(listWith(change), 3, '5')).toMatchObject({ title, reason, canManage: false });
  });

  it.each([
    [{}, 4, '0', '缺少小队编号'],
    [{}, 4, 5, '报名详情数据不完整'],
    [{ members: null }, 3, 5, '未找到当前账号的小队报名'],
    [{ payment: { squad_id: 6 } }, 3, 5, '报名付款记录与小队不匹配'],
  ])('refuses %j for project %s and squad %s', (change, categoryId, squadId, text) => {
    expect(() => selectSquadRegistration(listWith(change), categoryId, squadId)).toThrow(text);
  });
});
