import { ApiError } from '@/core/api/api-error';
import type { Fields } from '@/core/api/readers';

import { createPersonalRegistrationStore } from '../attempts/personal-attempts';
import { createPersonalProtocol } from '../personal-api';
import { samplePayment, sampleQuote, sampleRegistration, session } from '../testing/personal-samples';
import { createStorm } from '../testing/storm';
import type { SignupData } from './signup-data';
import { type PersonalSignupPage, createPersonalSignupPage } from './signup-page';

/** A page on a good network, loaded and agreed to. */
async function openPage() {
  const replies: Record<string, unknown> = { quote: { code: 1, data: sampleQuote() } };
  const asked: string[] = [];
  const sent: Fields[] = [];
  const storm = createStorm(1, (kind, fields) => (asked.push(kind), sent.push(fields), replies[kind]));
  const request = createPersonalProtocol(storm.client, storm.account);
  const attempts = createPersonalRegistrationStore({ ...storm.storage, request, uuid: storm.uuid, environment: 'x' });
  const open = { success: jest.fn(), detail: jest.fn(), agreement: jest.fn() };
  const loadData = jest.fn(async () => ({ modes: 'both', tournament: { comp_id: '1' } }) as SignupData);
  const params = { tournamentId: '1', categoryId: '5' };
  const page = createPersonalSignupPage({ params, account: storm.account, request, attempts, loadData, open });

  /** Lets it run to its end, and tells what it asked of the service. */
  async function through(work: () => unknown) {
    asked.length = 0;
    await Promise.all([work(), storm.calm()]);
    return [...asked];
  }
  await through(page.focus);
  page.toggleAgreement();
  return { page, replies, sent, storm, attempts, open, loadData, through };
}

it('stays as it is after the rules, and is loaded again after anything else', async () => {
  const { page, through } = await openPage();
  const comeBack = () => (page.blur(), page.focus());
  page.openAgreement('rules');
  expect(await through(comeBack)).toEqual([]);
  expect(await through(comeBack)).toEqual(['quote']);
  expect(page.get()).toMatchObject({ entry: { hasAgreed: true }, isLoading: false });
});

it('keeps what the player has entered over a look at an earlier registration, but not for another account', async () => {
  const { page, replies, sent, storm, through } = await openPage();
  const latest = sampleRegistration({ status: 3 });
  replies.quote = { code: 1, data: sampleQuote({ latest_registration: latest }) };
  await through(() => page.chooseMode('offline'));
  page.openDetail();
  await through(() => (page.blur(), page.focus()));
  await through(page.prepareRegistration);
  expect(sent.at(-1)).toMatchObject({ participation_mode: 'offline' });

  page.cancelDialog();
  storm.switchAccount();
  replies.quote = { code: 1, data: sampleQuote() };
  await through(() => (page.blur(), page.focus()));
  expect(await through(page.prepareRegistration)).toEqual([]);
  expect(sent.at(-1)).toMatchObject({ participation_mode: 'online' });
});

type Press = (page: PersonalSignupPage) => unknown;

it.each<[string, Press, number]>([
  ['the rules are opening', (page) => page.openAgreement('rules'), 1],
  ['the detail is opening', (page) => page.openDetail(), 1],
  ['it is sliding away', (page) => page.blur(), 0],
])('takes no further press while %s', async (_, leave, opened) => {
  const { page, replies, open, through } = await openPage();
  replies.quote = { code: 1, data: sampleQuote({ latest_registration: sampleRegistration({ status: 3 }) }) };
  await through(page.reloadPage);
  leave(page);
  page.openAgreement('policy');
  page.openDetail();
  expect(await through(page.prepareRegistration)).toEqual([]);
  expect(open.agreement.mock.calls.length + open.detail.mock.calls.length).toBe(opened);
  await through(page.focus);
  expect(await through(page.prepareRegistration)).toEqual(['quote']);
});

it.each([
  ['came', { code: 1, data: sampleRegistration({ status: 3 }) }],
  ['was no use', null],
])('names the registration of another device after a withdrawal whose answer %s', async (_, answer) => {
  const { page, replies, through } = await openPage();
  const showLatest = (payment: Fields) => {
    const latest = sampleRegistration({ payment: samplePayment(payment), current_payment_id: payment.id });
    replies.quote = { code: 1, data: sampleQuote({ latest_registration: latest }) };
  };
  showLatest({ id: 31 });
  await through(page.reloadPage);
  page.openWithdraw();
  showLatest({ id: 32 });
  replies.withdraw = answer;
  // The question stays until the page shows how it ended, so that nobody leaves without having heard of it.
  const told = new Set<string>();
  page.subscribe(() => page.get().withdrawTarget || told.add(page.get().notice));
  await through(page.withdrawRegistration);
  expect([...told]).toEqual(['原报名已撤回，当前另有一笔报名，请核对']);
});

it('calls a withdrawal open while neither its answer nor the page can be read', async () => {
  const { page, replies, through } = await openPage();
  replies.quote = { code: 1, data: sampleQuote({ latest_registration: sampleRegistration() }) };
  await through(page.reloadPage);
  page.openWithdraw();
  const loseLine = () => {
    throw new ApiError('网络请求失败');
  };
  Object.defineProperties(replies, { withdraw: { get: loseLine }, quote: { get: loseLine } });
  await through(page.withdrawRegistration);
  expect(page.get().notice).toBe('撤回结果尚未确认，请刷新报名状态');
  await through(page.reloadPage);
  expect(page.get().notice).toBe('');
});

it('does not tell of a refund on the word of another project', async () => {
  const { page, replies, through } = await openPage();
  replies.quote = { code: 1, data: sampleQuote({ latest_registration: sampleRegistration() }) };
  replies.withdraw = { code: 1, data: sampleRegistration({ status: 3, category_id: 6 }) };
  await through(page.reloadPage);
  page.openWithdraw();
  expect(await through(page.withdrawRegistration)).toEqual(['withdraw', 'quote']);
  expect(page.get().notice).toBe('报名记录资料暂不可用，请重新查询');
});

it('sends nothing where other terms were stored than the dialog showed', async () => {
  const { page, attempts, through } = await openPage();
  await through(page.prepareRegistration);
  await through(() => attempts.remember(session, sampleQuote({}, 90), 1));
  expect(await through(page.confirmRegistration)).toEqual([]);
  expect(page.get()).toMatchObject({
    confirmTarget: null,
    attempt: { amount_diamonds: 90 },
    notice: '已有原报名请求，请先核对原结果后继续。请查询原请求，勿重复发起付款。',
  });
  expect(await through(() => page.chooseMode('offline'))).toEqual([]);
});

it('is loaded again for a result that has been refunded since', async () => {
  const { page, replies, attempts, open, through } = await openPage();
  await through(() => attempts.remember(session, sampleQuote(), 1));
  replies.result = { code: 1, data: sampleRegistration({ payment: samplePayment({ status: 'refunded' }) }) };
  expect(await through(page.prepareRegistration)).toEqual(['result', 'quote']);
  expect(page.get()).toMatchObject({ attempt: null, busy: '', notice: expect.stringMatching(/^原报名请求已确认撤回/) });
  expect(open.success).not.toHaveBeenCalled();
});

it('is loaded again when the request on show has been settled elsewhere', async () => {
  const { page, replies, attempts, through } = await openPage();
  await through(() => attempts.remember(session, sampleQuote(), 1));
  await through(page.reloadPage);
  replies.submit = { code: 1, data: sampleRegistration() };
  await through(() => attempts.submit(session, page.get().attempt!));
  await through(page.prepareRegistration);
  expect(page.get()).toMatchObject({ attempt: null, confirmTarget: null });
});

it('says so when the account changes during a load, and reads it anew', async () => {
  const { page, storm, loadData, through } = await openPage();
  const data = page.get().data!;
  loadData.mockImplementationOnce(async () => (storm.switchAccount(), data));
  await through(page.reloadPage);
  expect(page.get()).toMatchObject({ isLoading: false, loadError: '登录状态已变化，请重新进入' });
  await through(page.reloadPage);
  expect(page.get()).toMatchObject({ data, loadError: '', entry: { hasAgreed: false } });
});
