import { createAccountSessionGuard } from '@/core/account/guard';
import type { Fields } from '@/core/api/readers';

import { createPersonalProtocol, getPersonalRegistrationDetail } from './personal-api';
import { samplePayment, sampleQuote, sampleRegistration, session } from './testing/personal-samples';

const PROJECT = { category_id: '5', participation_mode: 'online' } as const;
const NEVER_PAID = { payment: null, signup_round: 0, current_payment_id: 0, payments: [] };

function answering(reply: unknown) {
  const guard = createAccountSessionGuard();
  guard.allowAccountSessionAccess();
  const send = jest.fn(async () => reply);
  const readSession = async () => ({ userId: '7', loginToken: session.token, nickname: '', avatar: '', openId: '' });
  return { guard, send, request: createPersonalProtocol({ get: send, post: send }, { ...guard, readSession }) };
}

it.each([{ userId: 8 }, { token: 'old' }, { generation: 0 }])('sends nothing for a session with %j', async (change) => {
  const { request, send } = answering({});
  await expect(request('quote', PROJECT, { ...session, ...change })).rejects.toThrow(
    '登录账号已变化，请重新进入报名页',
  );
  expect(send).not.toHaveBeenCalled();
});

it('takes no refusal for final that arrives after a change of account', async () => {
  const { request, send, guard } = answering({});
  send.mockImplementation(async () => (guard.blockAccountSessionAccess(), { code: 33002 }));
  const error = await request('result', { request_id: 'r' }, session).catch((failure) => failure);
  expect([error.message, error.definitiveRejection]).toEqual(['登录账号已变化，请重新核对原报名结果', undefined]);
});

it.each([
  ['33002', 33002, true],
  [422, 422, true],
  [33004, 33004, false],
  [33006, 33006, false],
  [undefined, undefined, false],
])('reads the code %j as %j, final: %j', async (code, businessCode, definitiveRejection) => {
  const refusal = { message: '个人报名操作失败', businessCode, definitiveRejection };
  await expect(answering({ code }).request('result', { request_id: 'r' }, session)).rejects.toMatchObject(refusal);
});

it('asks under the version that it is told, which alone may lack the breakdown', async () => {
  const { original_amount_diamonds: _, ...old } = sampleQuote({ balance_diamonds: 12.5 });
  const { request, send } = answering({ code: '200', data: old });
  await expect(request('quote', PROJECT, session, 5)).rejects.toThrow('不支持的报名接口版本');
  await expect(request('quote', PROJECT, session, 3)).resolves.toBe(old);
  expect(send.mock.calls).toEqual([
    ['/api/v3/tournament/personal-registration/quote', { query: PROJECT, token: session.token }],
  ]);
  await expect(request('quote', PROJECT, session)).rejects.toThrow('报名费用明细不完整');
});

const latest = (fields: Fields) => ({ latest_registration: sampleRegistration(fields) });

it.each<[Fields, string]>([
  [{ category: { category_id: 6, comp_id: 1 } }, '报名报价资料暂不可用'],
  [{ quote_version: 'A'.repeat(64) }, '报名报价资料暂不可用'],
  [{ latest_registration: undefined }, '报名报价资料暂不可用'],
  [{ balance_diamonds: '500' }, '钱包余额暂不可用'],
  [latest({ participant: { user_id: 8, nickname: '' } }), '报名记录资料暂不可用'],
  [latest({ category_id: 6 }), '报名记录资料暂不可用'],
  [latest({ ...NEVER_PAID, signup_round: 1 }), '报名付款凭证暂不可用'],
  [latest({ payments: [samplePayment({ order_no: '1'.repeat(21) })] }), '报名付款凭证暂不可用'],
  [latest({ payment: samplePayment({ amount_diamonds: '120' }) }), '报名费用资料暂不可用'],
])('refuses odd quote %#', async (change, text) => {
  const { request } = answering({ code: 1, data: sampleQuote(change) });
  await expect(request('quote', PROJECT, session)).rejects.toThrow(text);
});

it('shows a registration that was never paid for, but takes it for no result', async () => {
  const { request } = answering({ code: 1, data: sampleRegistration(NEVER_PAID) });
  await expect(request('detail', { signup_id: 21 }, session)).resolves.toMatchObject({ payment: null });
  await expect(request('result', { request_id: 'r' }, session)).rejects.toThrow('本次报名付款凭证尚未确认');
});

it('gives no other registration than the one that was asked for', async () => {
  const { request } = answering({ code: 1, data: sampleRegistration() });
  await expect(getPersonalRegistrationDetail('21', session, request)).resolves.toMatchObject({ signup_id: 21 });
  await expect(getPersonalRegistrationDetail(22, session, request)).rejects.toThrow('报名详情编号不匹配');
});
