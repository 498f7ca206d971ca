import { createAccountSessionGuard } from '@/core/account/guard';
import { ApiError } from '@/core/api/api-error';
import { LoginRequired, errorText } from '@/core/errors';
import { lastFailure } from '@/core/loading/loader';

import { readNetbarDrawRecords, readNetbarDrawResult, readNetbarPoints, readNetbarPool } from '../records';
import { startNetbarDrawMotion } from './draw-motion';
import { type LotteryMeans, createLottery } from './lottery';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

const KEY = 'netbar_draw_pending_880007_7';
const IN_DOUBT = '可能已扣积分，请点击重试原抽奖请求';
const pass = (ms = 10_000) => jest.advanceTimersByTimeAsync(ms);
const wait = (ms = 10) => new Promise((resolve) => setTimeout(resolve, ms));
const refusal = (businessCode: number | string) => Object.assign(new ApiError('不行'), { businessCode });

/** A store and a service that take 10 ms for each way. */
function stage() {
  const kept = new Map<string, string>();
  const performed = new Set<string>();
  const told: string[] = [];
  const account = createAccountSessionGuard();
  account.allowAccountSessionAccess();
  const faults = { request: null as Error | null, reply: null as Error | object | null, version: 'v1' as unknown };
  let requests = 0;

  const means: LotteryMeans = {
    account,
    newRequestId: () => `request-${++requests}`,
    startMotion: startNetbarDrawMotion,
    toast: ({ message }) => told.push(message),
    tellFailure: (error, fallback) => told.push(error instanceof LoginRequired ? 'login' : errorText(error, fallback)),
    promptLoginFor: (error) => error instanceof LoginRequired && told.push('login'),
    storage: {
      get: async (key) => kept.get(key) ?? null,
      set: (key, text) => wait().then(() => void kept.set(key, text)),
      remove: (key) => wait().then(() => void kept.delete(key)),
    },
    calls: {
      getNetbarPool: async () =>
        readNetbarPool({
          venue_status: 'active',
          expected_version: faults.version,
          prizes: [1, 2].map((id) => ({ id, available: true, effective_probability_bp: 100 })),
        }),
      getNetbarPoints: async () => readNetbarPoints({ balance: 100 - 10 * performed.size }),
      getNetbarDrawRecords: async (_, page) => readNetbarDrawRecords({ items: [{ draw_id: page }], page, total: 9 }),
      checkinNetbar: async () => ({ points: 50, duplicate: false }),
      drawNetbar: async ({ request_id }) => {
        await wait();
        if (faults.request) throw faults.request;
        const duplicate = performed.has(request_id);
        performed.add(request_id);
        await wait();
        if (faults.reply instanceof Error) throw faults.reply;
        return readNetbarDrawResult(faults.reply ?? { outcome: 'won', prize: { id: 2 }, duplicate });
      },
    },
  };

  async function open(accountKey = '880007') {
    const lottery = createLottery({ venueId: 7, accountKey, recordsOnly: false, recordsMode: 'all' }, means);
    lottery.setMotionReduced(false);
    lottery.start();
    await pass();
    const shown = () => {
      const load = lottery.loader.get();
      const failure = lastFailure(load)?.error ?? (load.is === 'ready' && load.data.failure);
      return {
        ...lottery.state.get(),
        ...(load.is === 'ready' && load.data),
        error: failure && errorText(failure, ''),
      };
    };
    const confirm = () => {
      lottery.askToDraw();
      void lottery.draw();
    };
    return { ...lottery, shown, confirm };
  }

  return { kept, performed, told, account, faults, means, open };
}

it('stores, sends, lets the motion settle, deletes, shows and reloads, once for two presses', async () => {
  const { kept, performed, open } = stage();
  const panel = await open();
  panel.confirm();
  void panel.draw();
  await pass(15);
  expect(JSON.parse(kept.get(KEY)!)).toEqual({ venue_id: 7, request_id: 'request-1', expected_version: 'v1' });
  expect(performed.size).toBe(0);
  await pass(1800);
  expect([kept.size, panel.shown().result]).toEqual([1, null]);
  await pass();
  expect([kept.size, performed.size]).toEqual([0, 1]);
  expect(panel.shown()).toMatchObject({ isBusy: false, result: { recovered: false }, points: { balance: 90 } });
});

describe.each(['the page closes', 'somebody else signs in'])('%s', (event) => {
  it.each([
    ['while the request is stored', 5],
    ['before it arrives', 15],
    ['before its reply', 25],
    ['during the motion', 500],
    ['during the hold', 1800],
  ])('%s: one draw, found at the next visit by its owner alone', async (_, at) => {
    const { kept, performed, told, account, open } = stage();
    const first = await open();
    first.confirm();
    await pass(at);
    if (event === 'the page closes') first.stop();
    else account.allowAccountSessionAccess();
    await pass();
    expect([first.shown().result, told]).toEqual([null, []]);
    expect((await open('880014')).shown().pending).toBeNull();

    const next = await open();
    void next.draw();
    await pass();
    expect(next.frame.get()).toBeNull();
    expect(next.shown()).toMatchObject({ pending: null, result: { outcome: 'won', recovered: true } });
    expect([kept.size, [...performed]]).toEqual([0, ['request-1']]);
  });
});

it.each([
  ['the request is lost', { request: new ApiError('网络请求失败') }, `网络请求失败，${IN_DOUBT}`],
  ['the reply is lost', { reply: new ApiError('请求超时') }, `请求超时，${IN_DOUBT}`],
  ['a success without data', { reply: {} }, '结果暂未确定，请点击重试原抽奖请求'],
  ['a win without a prize', { reply: { outcome: 'won' } }, '结果暂未确定，请点击重试原抽奖请求'],
  ['a conflict', { request: refusal(62006) }, '不行'],
  ['a code as text', { request: refusal('62002') }, '不行'],
  ['the login has lapsed', { request: new LoginRequired() }, 'login'],
])('%s: the request stays until a retry brings its result', async (_, fault, text) => {
  const { kept, performed, told, faults, open } = stage();
  const panel = await open();
  Object.assign(faults, fault);
  panel.confirm();
  await pass();
  void panel.draw();
  await pass();
  expect([told, kept.size, panel.frame.get()]).toEqual([[text, text], 1, null]);

  Object.assign(faults, { request: null, reply: null, version: 'v2' });
  void panel.draw();
  await pass();
  expect(panel.shown().result).toMatchObject({ recovered: true });
  expect([kept.size, [...performed]]).toEqual([0, ['request-1']]);
});

it.each([
  [62002, '不行'],
  [62003, '奖池或规则已变化，本次未扣积分。请查看最新概率后重新确认。'],
])('a refusal for good (%i) drops the request and its confirmation', async (code, text) => {
  const { kept, told, faults, open } = stage();
  const panel = await open();
  Object.assign(faults, { request: refusal(code), version: 'v2' });
  panel.confirm();
  await pass();
  expect([told, kept.size]).toEqual([[text], 0]);
  expect(panel.shown()).toMatchObject({ pending: null, confirming: null, pool: { expected_version: 'v2' } });
});

it.each([
  [null, '结果已确认，原请求暂未清理。请重试原请求，不会重复扣积分。'],
  [refusal(62004), '无法清理抽奖请求，请使用原请求重试'],
])('a request that cannot be deleted stays pending (%#)', async (request, text) => {
  const { told, faults, means, open } = stage();
  faults.request = request;
  means.storage.remove = () => Promise.reject(new Error('locked'));
  const panel = await open();
  panel.confirm();
  await pass();
  expect([told, panel.shown().pending?.request_id, !panel.shown().result]).toEqual([[text], 'request-1', !!request]);
});

it.each([
  ['the store fails', 'v1', '结果暂未确定，请点击重试原抽奖请求'],
  ['it could not be read back', 3, '暂时无法读取网吧抽奖信息，请重试。'],
])('nothing is sent when %s', async (_, version, text) => {
  const { performed, told, faults, means, open } = stage();
  faults.version = version;
  means.storage.set = () => Promise.reject(new Error('full'));
  const panel = await open();
  panel.confirm();
  await pass();
  expect([told, performed.size]).toEqual([[text], 0]);
  expect(panel.shown()).toMatchObject({ isBusy: false, pending: null, confirming: expect.anything() });
});

it('a malformed stored request is left alone and stops all draws', async () => {
  const { kept, performed, open } = stage();
  kept.set(KEY, '{broken');
  const panel = await open();
  panel.retry();
  await pass();
  panel.confirm();
  await pass();
  await panel.checkIn();
  expect(panel.shown().unreadable).toBe('抽奖请求记录异常，请联系客服核实后再抽奖');
  expect([kept.get(KEY), performed.size]).toEqual(['{broken', 0]);
});

it('keeps the key to what a phone can store', async () => {
  const { kept, open } = stage();
  (await open('a b!')).confirm();
  await pass(15);
  expect([...kept.keys()]).toEqual(['netbar_draw_pending_a_20b__7']);
});

it('a draw that another window has stored is sent again in place of a new one', async () => {
  const { kept, performed, open } = stage();
  const [first, second] = [await open(), await open()];
  first.confirm();
  await pass(15);
  first.stop();
  second.confirm();
  await pass();
  expect(second.shown().result).toMatchObject({ recovered: true });
  expect([kept.size, [...performed]]).toEqual([0, ['request-1']]);
});

it('a request that another window has stored meanwhile outlives the end of this one', async () => {
  const { kept, open } = stage();
  const panel = await open();
  panel.confirm();
  await pass(25);
  const other = JSON.stringify({ venue_id: 7, request_id: 'of-another', expected_version: 'v1' });
  kept.set(KEY, other);
  await pass();
  expect(panel.shown()).toMatchObject({ pending: null, result: { outcome: 'won' } });
  expect(kept.get(KEY)).toBe(other);
});

it('keeps points and prizes on show where a check-in and the reading after it are lost', async () => {
  const { told, means, open } = stage();
  const panel = await open();
  const { checkinNetbar, getNetbarPool, getNetbarPoints } = means.calls;
  const lose = async () => Promise.reject(new ApiError('网络请求失败'));
  Object.assign(means.calls, { checkinNetbar: lose, getNetbarPool: lose, getNetbarPoints: lose });
  await panel.checkIn();
  expect(told).toEqual(['网络请求失败，可能已经生效，请核对后再试']);
  expect(panel.shown()).toMatchObject({ error: '网络请求失败', pool: expect.anything(), points: { balance: 100 } });

  Object.assign(means.calls, { checkinNetbar, getNetbarPool, getNetbarPoints });
  await panel.checkIn();
  expect(told[1]).toBe('签到成功，获得50积分');
});

it('reads again where the page comes to the front on another day in UTC+8', async () => {
  jest.setSystemTime(new Date('2026-03-08T22:00+08:00'));
  const { means, open } = stage();
  const panel = await open();
  const ask = jest.spyOn(means.calls, 'getNetbarPoints');
  panel.wake();
  expect(ask).not.toHaveBeenCalled();
  jest.setSystemTime(new Date('2026-03-09T00:01+08:00'));
  panel.wake();
  expect(ask).toHaveBeenCalledTimes(1);
});

it.each([
  ['its reply', { points: 50, duplicate: false }, '签到成功，获得50积分'],
  ['the points, where the reply is lost', new ApiError('网络请求失败'), '今天已在本网吧签到'],
])('checks in once for two presses, as told by %s', async (_, reply, text) => {
  const { told, means, open } = stage();
  const checkIn = jest.spyOn(means.calls, 'checkinNetbar').mockImplementation(async () => {
    jest.spyOn(means.calls, 'getNetbarPoints').mockResolvedValue(readNetbarPoints({ today_venue_id: 7 }));
    if (reply instanceof Error) throw reply;
    return reply;
  });
  const panel = await open();
  await Promise.all([panel.checkIn(), panel.checkIn()]);
  expect([told, checkIn.mock.calls.length]).toEqual([[text], 1]);
});

it('an older load brings back neither its balance nor its failure, and no page is added meanwhile', async () => {
  const { means, open } = stage();
  const panel = await open();
  jest.spyOn(means.calls, 'getNetbarPoints').mockReturnValueOnce(wait(500).then(() => readNetbarPoints({})));
  jest.spyOn(means.calls, 'getNetbarPool').mockRejectedValueOnce(new ApiError('旧的失败'));
  panel.retry();
  await panel.loadMoreRecords();
  panel.retry();
  await pass();
  expect(panel.shown()).toMatchObject({ error: undefined, points: { balance: 100 }, records: { page: 1 } });
});

it('shows the first failure of a load beside what did arrive, and keeps the records when a page fails', async () => {
  const { means, open } = stage();
  jest.spyOn(means.calls, 'getNetbarPool').mockImplementationOnce(() => wait().then(() => Promise.reject(refusal(1))));
  jest.spyOn(means.calls, 'getNetbarPoints').mockRejectedValueOnce(new ApiError('积分'));
  const panel = await open();
  expect(panel.shown()).toMatchObject({ error: '不行', pool: null, records: { page: 1 } });

  await panel.loadMoreRecords();
  jest.spyOn(means.calls, 'getNetbarDrawRecords').mockRejectedValueOnce(new ApiError('请求超时'));
  await panel.loadMoreRecords();
  expect(panel.shown()).toMatchObject({ error: '请求超时', records: { items: [{ draw_id: '1' }, { draw_id: '2' }] } });
});

it('a reply without a page of records is a failure, not the end of the list', async () => {
  const { means, open } = stage();
  const panel = await open();
  jest.spyOn(means.calls, 'getNetbarDrawRecords').mockResolvedValue(null);
  await panel.loadMoreRecords();
  expect(panel.shown()).toMatchObject({ error: '部分数据读取失败，请刷新', records: { page: 1, total: 9 } });
  expect((await open()).shown()).toMatchObject({ error: '部分数据读取失败，请刷新', records: null });
});
