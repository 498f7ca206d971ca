/*
 * Runs the squad protocol and the store of pending attempts against scripted replies, with a Map
 * as the storage. `setUp` links them in one chain: the store calls the protocol, which checks the
 * session and then calls `send`. Some tests fill the store through its own methods, others write a
 * record into the Map and let the store read it.
 */
import { createAccountSessionGuard } from '@/core/account/guard';
import { ApiError } from '@/core/api/api-error';

import { createSquadProtocol } from '../squad-api';
import { createSquadRegistrationRequests } from './squad-attempts';

/**
 * The prefix, the environment with its three punctuation marks turned into underscores, and the
 * user's id.
 */
const KEY = 'talvo_squad_registration_https___x_12';
const terms = { squad_id: 5, payer_user_id: 12 };
/**
 * Has no `original_amount_diamonds`, so it counts as a quote without a breakdown.
 */
const quote = { ...terms, category_id: 3, fee_diamonds: 300, balance_diamonds: 900, quote_version: 'A'.repeat(64) };
const paid = (change = {}) => ({
  code: 1,
  data: { payment: { ...terms, id: 1, amount_diamonds: 300, status: 'paid', ...change } },
});
const refused = (code: number | string) => ({ code, msg: `拒绝 ${code}` });
const timeOut = new ApiError('请求超时');

/** The replies come in the order given. */
function setUp(...replies: unknown[]) {
  const texts = new Map<string, string>();
  const guard = createAccountSessionGuard();
  guard.allowAccountSessionAccess();
  // Serves GET and POST alike, so submissions and queries draw on one queue; once that is empty,
  // the reply is undefined.
  const send = jest.fn(async (_path: string) => {
    const reply = replies.shift();
    if (reply instanceof Error) throw reply;
    return reply;
  });
  const readSession = async () => ({ userId: '12', loginToken: 'secret', nickname: '', avatar: '', openId: '' });
  const protocol = createSquadProtocol({ get: send, post: send }, { ...guard, readSession });
  // Ids never repeat, so an attempt made twice would show by its `request_id`.
  let ids = 0;
  const store = createSquadRegistrationRequests({
    storage: {
      get: async (key) => texts.get(key) ?? null,
      set: async (key, text) => void texts.set(key, text),
      remove: async (key) => void texts.delete(key),
    },
    environment: 'https://x',
    request: protocol.requestPlatformSquadRegistration,
    newRequestId: () => `request-${++ids}`,
  });
  return { ...protocol, ...store, texts, guard, send };
}

describe('the protocol', () => {
  it('sends nothing for another user, and lets no reply through to another account', async () => {
    const { requestPlatformSquadRegistration: request, changePlatformSquad, guard, send } = setUp();
    await expect(request('payment-result', {}, 13)).rejects.toThrow('登录账号已变化，请重新进入报名页');
    await expect(changePlatformSquad('discard', {}, 13)).rejects.toThrow('登录账号已变化，请重新进入报名页');
    expect(send).not.toHaveBeenCalled();

    // Access is opened anew while the request is under way, so the refusal 32014 belongs to the
    // earlier session and must not reach the caller.
    send.mockImplementation(async () => (guard.allowAccountSessionAccess(), refused(32014)));
    await expect(request('submit-registration', {}, 12)).rejects.toThrow('登录账号已变化，请重新核对报名结果');
    await expect(changePlatformSquad('discard', {}, 12)).rejects.toThrow('登录账号已变化，请重新进入报名页');
  });

  it('demands the breakdown of a quote, but not under version 3', async () => {
    const { requestPlatformSquadRegistration: request } = setUp({ code: 1, data: quote }, { code: 1, data: quote });
    await expect(request('payment-quote')).rejects.toThrow('报名费用明细不完整，请重新查询报价');
    await expect(request('payment-quote', {}, 12, 3)).resolves.toEqual(quote);
  });
});

describe('the store', () => {
  // The first reply answers the submission, the second the query for its payment. A refusal clears
  // the record only if its code is final and the query finds no payment: 32001 followed by 32017
  // does, 32014 followed by a timeout doesn't. 32000 and 32100 lie just outside the final codes.
  it.each([
    ['paid', [paid()], 'paid', false],
    ['timed out, but found', [timeOut, paid()], 'paid', false],
    ['timed out, and not found', [timeOut, refused(32017)], '请求超时', true],
    ['refused for good', [refused('32001'), refused(32017)], '拒绝 32001', false],
    ['refused, and the query fails', [refused(32014), timeOut], '拒绝 32014', true],
    ['refused below the final codes', [refused(32000), refused(32017)], '拒绝 32000', true],
    ['refused above them', [refused(32100), refused(32017)], '拒绝 32100', true],
    [
      'paid at another price',
      [paid({ amount_diamonds: 200 }), timeOut],
      '报名付款结果暂未确认，请继续查询原请求',
      true,
    ],
    ['not paid yet', [paid({ status: 'pending' }), refused(32017)], '报名付款结果暂未确认，请继续查询原请求', true],
  ])('a submit that is %s', async (_, replies, told, isKept) => {
    const store = setUp(...replies);
    const outcome = await store
      .submitRememberedSquadRegistration(12, await store.rememberSquadRegistration(12, quote))
      .then(
        ({ payment }) => payment.status,
        (error: Error) => error.message,
      );
    expect([outcome, store.texts.has(KEY)]).toEqual([told, isKept]);
  });

  it('keeps one attempt a squad, also for two confirmations at once and for ids sent as text', async () => {
    const store = setUp();
    const others = [{ squad_id: '7', payer_user_id: '12', category_id: 4 }, {}, { fee_diamonds: 1 }];
    const [, first, second] = await Promise.all(
      others.map((change) => store.rememberSquadRegistration('12', { ...quote, ...(change as object) })),
    );
    // The third call names a fee of 1, yet gets the second call's attempt with its fee of 300.
    expect(second).toEqual(first);
    // Squad 7 was remembered first and under text ids, but is read back second and as a number.
    expect(await store.readPendingSquadRegistrations(12)).toMatchObject([{ squad_id: 5 }, { squad_id: 7 }]);
    expect(await store.readPendingSquadRegistrations(12, 4)).toMatchObject([{ squad_id: 7 }]);
  });

  function stored(change: object) {
    const store = setUp(refused(32017));
    // `change` comes last, so that it can spoil any field; without one, the attempt has no
    // `api_version`.
    const attempts = { 5: { ...quote, request_id: 'old', ...change } };
    store.texts.set(KEY, JSON.stringify({ version: 1, environment: 'https://x', user_id: 12, attempts }));
    return store;
  }

  it('asks for an attempt without a version under version 3', async () => {
    const store = stored({});
    const [attempt] = await store.readPendingSquadRegistrations(12);
    expect(await store.resolveSquadRegistration(12, attempt!)).toBeNull();
    expect(store.send.mock.lastCall?.[0]).toBe('/api/v3/platform-team/squad/payment-result');
  });

  // Each row spoils one field of a sound record: squad 6 contradicts its key 5, and 65 characters
  // exceed the limit by one. An original amount of null still counts as a breakdown, since the
  // field is present, and is therefore checked.
  it.each([
    [{ squad_id: 6 }, '待确认报名记录不完整'],
    [{ payer_user_id: '12' }, '待确认报名记录不完整'],
    [{ api_version: 5 }, '待确认报名记录不完整'],
    [{ request_id: 'x'.repeat(65) }, '待确认报名记录不完整'],
    [{ fee_diamonds: 1e9 + 1 }, '报名费用数据不完整'],
    [{ category_id: '3' }, '报名报价数据不完整'],
    [{ quote_version: 'g'.repeat(64) }, '报名报价数据不完整'],
    [{ original_amount_diamonds: null }, '报名费用明细不完整'],
  ])('refuses a stored attempt with %j', async (change, text) => {
    await expect(stored(change).readPendingSquadRegistrations(12)).rejects.toThrow(text);
  });
});
