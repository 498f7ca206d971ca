import { ApiError } from '@/core/api/api-error';

import { NOON, TODAY } from './test-replies';
import { DAY_MS, drawStage } from './test-stage';

jest.mock('@/core/api/environment', () => ({ getApiBaseUrl: () => 'https://api.example.com' }));

beforeEach(() => jest.useFakeTimers({ now: NOON }));
afterEach(() => jest.useRealTimers());

const pass = (ms: number) => jest.advanceTimersByTimeAsync(ms);

const KEY = 'platform_lottery_v2_https___api_example_com_7';
const TIMEOUT = new ApiError('请求超时');
const FIRST_DRAW = 'draw request-1 v3 by 7';

/** What came of it, or the text of its failure. */
async function outcome<T>(work: Promise<T>) {
  const ended = work.catch((error: Error) => error.message);
  await pass(1000);
  return ended;
}

async function drawn({ draws }: ReturnType<typeof drawStage>) {
  const confirming = draws.confirmPlatformDraw();
  await pass(1000);
  return (await confirming).result;
}

it('keeps a draw until its result has been acknowledged, and only then begins another', async () => {
  const stage = drawStage();
  const { draws, kept, sent } = stage;
  const result = await drawn(stage);
  expect(kept.get(KEY)).toBe(
    `{"version":1,"api_version":3,"activity_id":1,"user_id":7,"business_date":"${TODAY}","request_id":"request-1"}`,
  );
  expect(await drawn(stage)).toEqual(result);

  await outcome(draws.acknowledgePlatformDraw(result, '7'));
  await drawn(stage);
  expect(await outcome(draws.acknowledgePlatformDraw(result, 7))).toBe('抽奖记录已变化，请重新进入');
  expect(sent).toEqual([FIRST_DRAW, 'ask request-1 v3', 'draw request-2 v3 by 7']);
  expect(kept.get(KEY)).toContain('request-2');
});

it.each([
  ['never arrived', { request: TIMEOUT }, '请求超时', [FIRST_DRAW]],
  ['was refused', { request: Object.assign(new ApiError('不行'), { businessCode: 0 }) }, '不行', [FIRST_DRAW]],
  ['lost its answer', { reply: TIMEOUT }, '请求超时', []],
  ['is not delivered yet', { reply: { status: 'pending' } }, '结果确认中，请稍后确认同一次抽奖', []],
  ['has no prize', { reply: { prize_id: 0 } }, '结果确认中，请稍后确认同一次抽奖', []],
  ['got the answer to another', { reply: { request_id: 'request-9' } }, '结果确认中，请稍后确认同一次抽奖', []],
  ['has a spoilt prize', { reply: { payload: '{}' } }, '奖品数量不完整，请刷新', []],
])('asks first about a draw that %s, and never makes it a new one', async (_, fault, text, repeated) => {
  const stage = drawStage();
  const { draws, faults, sent } = stage;
  Object.assign(faults, fault);
  expect(await outcome(draws.confirmPlatformDraw())).toBe(text);

  Object.assign(faults, { request: undefined, reply: undefined, query: TIMEOUT });
  expect(await outcome(draws.confirmPlatformDraw())).toBe('请求超时');
  delete faults.query;
  expect(await drawn(stage)).toMatchObject({ request_id: 'request-1' });
  expect(sent).toEqual([FIRST_DRAW, 'ask request-1 v3', 'ask request-1 v3', ...repeated]);
});

it('finishes the record of an earlier release under version 2', async () => {
  const stage = drawStage();
  const record = { version: 1, activity_id: 1, user_id: '7', business_date: TODAY, request_id: 'from-before' };
  stage.kept.set(KEY, JSON.stringify(record));
  await drawn(stage);
  expect(stage.sent).toEqual(['ask from-before v2', 'draw from-before v2 by 7']);
});

it.each([
  [{ reply: TIMEOUT }, expect.objectContaining({ result: expect.objectContaining({ business_date: TODAY }) })],
  [{ request: TIMEOUT }, '上次抽奖已跨日，暂无成交记录，请联系客服核实，暂停新抽奖'],
])("shows yesterday's draw if it was booked, and never sends it again (%#)", async (fault, expected) => {
  const { draws, faults, sent } = drawStage();
  Object.assign(faults, fault);
  await outcome(draws.confirmPlatformDraw());
  await pass(DAY_MS);
  expect(await outcome(draws.confirmPlatformDraw(TODAY))).toEqual(expected);
  expect(sent).toEqual([FIRST_DRAW, 'ask request-1 v3']);
});

it('sends nothing from a page of yesterday, without a record that reads back, or past a broken one', async () => {
  const { draws, faults, kept, sent } = drawStage();
  expect(await outcome(draws.confirmPlatformDraw('2026-03-07'))).toBe('签到日期已变化，请刷新页面后重试');
  faults.store = 'forgets';
  expect(await outcome(draws.confirmPlatformDraw())).toBe('无法保存抽奖请求，请稍后重试');
  kept.set(KEY, '{broken');
  expect(await outcome(draws.confirmPlatformDraw())).toBe('上次抽奖记录无法读取，请联系客服确认');
  expect(sent).toEqual([]);
});

it('refuses a second draw while one runs', async () => {
  const { draws, sent } = drawStage();
  const both = await Promise.all([draws.confirmPlatformDraw(), draws.confirmPlatformDraw()].map(outcome));
  expect([both[1], sent]).toEqual(['抽奖结果确认中，请稍候', [FIRST_DRAW]]);
});

it.each([5, 15, 25, 35, 45, 55])('an account change %i ms into a draw leaves it to the first account', async (ms) => {
  const stage = drawStage();
  const { draws, booked, sent, signInAs } = stage;
  setTimeout(() => signInAs(8), ms);
  expect(await outcome(draws.confirmPlatformDraw())).toMatch(/请先登录|登录状态已变化/);
  expect(await outcome(draws.readPendingPlatformDraw())).toBeNull();
  expect(sent.join()).not.toContain('by 8');

  signInAs(7);
  await drawn(stage);
  expect([...booked.keys()]).toEqual(['request-1']);
});

it.each([-1, 5, 15])('an account change %i ms into an acknowledgement deletes nothing', async (ms) => {
  const stage = drawStage();
  const result = await drawn(stage);
  if (ms < 0) stage.signInAs(8);
  else setTimeout(() => stage.signInAs(8), ms);
  expect(await outcome(stage.draws.acknowledgePlatformDraw(result, 7))).toContain('登录');
  expect([...stage.kept.keys()]).toEqual([KEY]);
});
