import { ApiError } from '@/core/api/api-error';
import { LoginRequired } from '@/core/errors';

import type { PlatformActivityMode } from './constants';
import { createPlatformActivity } from './controller';
import { platformBusinessDate } from './records';
import { NOON, checkinResult, checkinStatus, lotteryStatus, prize } from './test-replies';
import { DAY_MS, drawStage, wait } from './test-stage';

beforeEach(() => jest.useFakeTimers({ now: NOON }));
afterEach(() => jest.useRealTimers());

const pass = (ms: number) => jest.advanceTimersByTimeAsync(ms);

/** A page that has loaded. Of its two prizes the second is drawn, so the wheel stops at 1890. */
async function open(mode: PlatformActivityMode = 'lottery') {
  const stage = drawStage();
  const service = { lottery: {}, takes: 10 };
  const reply = (status: typeof checkinStatus, change = {}) =>
    wait(service.takes).then(() => status({ business_date: platformBusinessDate(), ...change }));
  const calls = {
    getPlatformCheckinStatus: jest.fn(() => reply(checkinStatus)),
    getPlatformLotteryStatus: () => reply(lotteryStatus, service.lottery),
    checkinPlatform: jest.fn(() => reply(checkinResult)),
  };
  let endSpin = () => {};
  const wheel = {
    spinTo: jest.fn(() => Promise.race([wait(3000), new Promise<void>((resolve) => (endSpin = resolve))])),
    setTo: jest.fn(),
    stop: jest.fn(() => endSpin()),
  };
  const promptLoginFor = jest.fn((error: unknown) => error instanceof LoginRequired);
  const page = createPlatformActivity(mode, { ...stage.means, draws: stage.draws, calls, wheel, promptLoginFor });
  page.focus();
  await pass(1000);
  const loads = calls.getPlatformCheckinStatus;
  loads.mockClear();
  return { ...stage, page, shown: page.state.get, service, calls, loads, wheel, promptLoginFor };
}

type Opened = Awaited<ReturnType<typeof open>>;

async function ended<T>(work: Promise<T>) {
  await pass(5000);
  return work;
}

it('spins, shows the prize on the sectors it stopped on, and lets it go only when it is closed', async () => {
  const { page, shown, service, wheel, kept } = await open();
  page.setMotionReduced(false);
  void page.submitDraw();
  await pass(2000);
  service.lottery = { prizes: [prize(), prize({ id: 2 }), prize({ id: 3 })] };
  expect(shown()).toMatchObject({ busy: true, dialog: null });
  await pass(2000);
  expect(shown()).toMatchObject({ busy: false, dialog: { prizes: [{}, {}] }, pending: { request_id: 'request-1' } });
  expect(shown().data?.prizes).toHaveLength(3);

  expect(await ended(page.closeDialog())).toBe(true);
  expect([shown().dialog, shown().pending, kept.size]).toEqual([null, null, 0]);
  await ended(page.submitDraw());
  expect(wheel.setTo.mock.calls).toEqual([[1890], [3780]]);
});

it('jumps to the prize until the system allows motion, and stays put for a prize it does not show', async () => {
  const { page, shown, service, wheel } = await open();
  const first = page.submitDraw();
  service.lottery = { prizes: [prize()] };
  await ended(first);
  await ended(page.closeDialog());
  await ended(page.submitDraw());
  expect([wheel.spinTo.mock.calls, wheel.setTo.mock.calls, shown().dialog?.kind]).toEqual([[], [[1890]], 'draw']);
});

it('runs one operation at a time, and reloads for nobody else meanwhile', async () => {
  const { page, calls, loads, sent } = await open();
  const presses = [page.submitDraw(), page.submitDraw(), page.submitCheckin(), page.closeDialog()];
  page.reloadIfIdle();
  expect((await ended(Promise.all(presses)))[3]).toBe(false);
  expect([sent.length, calls.checkinPlatform.mock.calls.length, loads.mock.calls.length]).toEqual([1, 0, 2]);
  expect(page.state.get().dialog?.kind).toBe('draw');
});

it.each([
  ['offline', (calls) => calls.getPlatformCheckinStatus.mockRejectedValueOnce(new ApiError('网络请求失败'))],
  ['after another device has used the last one up', (_, service) => (service.lottery = { quota: 0 })],
  ['from a pool that has run dry', (_, service) => (service.lottery = { pool_available: false })],
  ['where no prize is left', (_, service) => (service.lottery = { prizes: [] })],
] as [string, (calls: Opened['calls'], service: Opened['service']) => unknown][])(
  'stores no draw %s, which would pause the wheel from the next day on',
  async (_, arrange) => {
    const { page, service, calls, kept, sent } = await open();
    arrange(calls, service);
    await ended(page.submitDraw());
    expect([kept.size, sent]).toEqual([0, []]);
    service.lottery = {};
    await ended(page.reload());
    await ended(page.submitDraw());
    expect(sent).toHaveLength(1);
  },
);

it('offers a draw again whose answer was lost', async () => {
  const { page, shown, faults } = await open();
  faults.reply = new ApiError('请求超时');
  await ended(page.submitDraw());
  expect(shown()).toMatchObject({
    dialog: { title: '抽奖结果待确认', message: '请求超时。请点击“确认上次结果”，继续确认同一次抽奖。' },
    pending: { request_id: 'request-1' },
  });
  await ended(page.closeDialog());
  expect(shown()).toMatchObject({ dialog: null, pending: { request_id: 'request-1' } });
});

it('doubts a check-in whose reply is incomplete, and reloads', async () => {
  const { page, shown, calls, loads } = await open('checkin');
  calls.checkinPlatform.mockResolvedValueOnce(checkinResult({ coupon_rewards: undefined }));
  await ended(page.submitCheckin());
  const message = '抵用券到账信息不完整，请刷新确认。请刷新今日状态后重试。';
  expect(shown().dialog).toEqual({ kind: 'error', title: '签到结果待确认', message });
  expect(loads).toHaveBeenCalledTimes(1);
});

it('stops the spin when the page is left, and has the draw waiting at the return', async () => {
  const { page, shown, wheel } = await open();
  page.setMotionReduced(false);
  void page.submitDraw();
  await pass(1000);
  page.blur();
  await pass(10);
  expect([shown().dialog, wheel.setTo.mock.calls]).toEqual([null, []]);
  page.focus();
  await pass(1000);
  expect(shown()).toMatchObject({ busy: false, dialog: null, pending: { request_id: 'request-1' } });
});

it('lets its user go on from a closed result while the reload is on its way', async () => {
  const { page, shown, service } = await open();
  await ended(page.submitDraw());
  service.takes = 60_000;
  expect(await ended(page.closeDialog())).toBe(true);
  expect(shown()).toMatchObject({ busy: false, dialog: null });
});

it('keeps a result open whose record would not go', async () => {
  const { page, shown, faults } = await open();
  await ended(page.submitDraw());
  faults.store = 'keeps';
  expect(await ended(page.closeDialog())).toBe(false);
  expect(shown()).toMatchObject({ dialog: { kind: 'draw' }, pendingError: '结果确认未完成，请稍后重试' });
  delete faults.store;
  expect(await ended(page.closeDialog())).toBe(true);
  expect(shown().pendingError).toBe('');
});

it.each([
  ['gone', null],
  ['that of the next draw', { request_id: 'request-9' }],
])('closes a result whose record another tab has left %s', async (_, pending) => {
  const { page, shown, kept } = await open();
  await ended(page.submitDraw());
  const [key, record] = [...kept][0]!;
  if (pending) kept.set(key, record.replace('request-1', pending.request_id));
  else kept.delete(key);
  expect(await ended(page.closeDialog())).toBe(true);
  expect(shown()).toMatchObject({ dialog: null, pendingError: '', pending });
});

it('blocks on a record that cannot be read, until a reload reads it', async () => {
  const { page, shown, kept } = await open();
  await ended(page.submitDraw());
  const [key, record] = [...kept][0]!;
  kept.set(key, '{broken');
  await ended(page.reload());
  expect(shown()).toMatchObject({ error: '', pending: null, pendingError: '上次抽奖记录无法读取，请联系客服确认' });
  kept.set(key, record);
  await ended(page.reload());
  expect(shown()).toMatchObject({ pending: { request_id: 'request-1' }, pendingError: '' });
});

it.each([15, 35])('draws on for nobody when the account changes %i ms into closing a result', async (ms) => {
  const { page, shown, loads, sent, signInAs } = await open();
  await ended(page.submitDraw());
  loads.mockClear();
  sent.length = 0;
  setTimeout(() => signInAs(8), ms);
  await ended(page.drawAgain());
  expect([shown().pendingError, loads.mock.calls, sent]).toEqual(['', [], []]);
});

it.each([
  [{}, true],
  [{ quota: '0' }, false],
  [{ activity: { enabled: 0 } }, false],
  [{ quota: null }, false],
])('goes on drawing after a reload with %j: %s', async (lottery, mayGoOn) => {
  const { page, shown, service, sent } = await open();
  await ended(page.submitDraw());
  service.lottery = lottery;
  await ended(page.drawAgain());
  expect([sent.length, shown().dialog?.kind]).toEqual(mayGoOn ? [2, 'draw'] : [1, undefined]);
});

it('lets the newest load win, and none land after the page was left', async () => {
  const { page, shown, service } = await open();
  Object.assign(service, { takes: 500, lottery: { quota: 9 } });
  const older = page.reload();
  Object.assign(service, { takes: 10, lottery: { quota: 1 } });
  void page.reload(true);
  expect(await ended(older)).toBeNull();
  expect(shown()).toMatchObject({ refreshing: false, data: { lottery: { quota: 1 } } });

  const left = page.reload();
  page.blur();
  expect(await ended(left)).toBeNull();
});

it('keeps its data through a failed load, but not through a lost login', async () => {
  const { page, shown, loads } = await open();
  loads.mockRejectedValueOnce(new TypeError('a slip'));
  await ended(page.reload());
  expect(shown()).toMatchObject({ error: '活动加载失败，请重试', data: {} });
  loads.mockRejectedValueOnce(new LoginRequired());
  await ended(page.reload());
  expect([shown().error, shown().data]).toEqual(['请先登录', null]);
});

it('follows the clock, and asks the service only for a new day while it has focus', async () => {
  const { page, shown, loads } = await open();
  jest.setSystemTime(NOON + DAY_MS / 2 - 60_000);
  await pass(50_000);
  expect([Date.now() - shown().now < 30_000, loads.mock.calls.length]).toEqual([true, 0]);
  await pass(120_000);
  expect(shown().data?.checkin.business_date).toBe('2026-03-09');
  page.blur();
  jest.setSystemTime(NOON + 2 * DAY_MS);
  await pass(60_000);
  expect(loads).toHaveBeenCalledTimes(1);
});

it.each([
  ['reload', 5],
  ['reload', 25],
  ['submitCheckin', 5],
  ['submitDraw', 55],
  ['submitDraw', 1000],
] as const)('shows the next account nothing of a %s that it cut after %i ms', async (operation, ms) => {
  const { page, shown, service, signInAs, promptLoginFor, kept } = await open();
  page.setMotionReduced(false);
  setTimeout(() => signInAs(8), ms);
  // What a draw asks first comes in time.
  if (operation !== 'submitDraw') service.lottery = { quota: 9 };
  const end = page[operation]();
  service.lottery = { quota: 9 };
  await ended<unknown>(end);
  expect(shown()).toMatchObject({ dialog: null, error: '', pendingError: '', data: { lottery: { quota: 2 } } });
  expect([promptLoginFor.mock.calls, kept.size]).toEqual([[], operation === 'submitDraw' ? 1 : 0]);

  page.blur();
  page.focus();
  expect(shown()).toMatchObject({ loading: true, data: null });
});
