import { ApiError } from '@/core/api/api-error';
import { LoginRequired } from '@/core/errors';
import { readMember } from '@/features/teams/records';

import { readSquad } from '../squad-records';
import { createStorm } from '../testing/storm';
import { findMembers, pickerMembersOf, takenBy, toggleDraftMember } from './member-choice';
import { FIRST_STATE, describeSignup } from './signup-state';
import { PROJECT, createLedger, createPhone } from './test-ledger';

/** Captain 7 before a draft whose roster is `ids`, on a network that is good unless the test says otherwise. */
async function setUp(ids = [7, 8]) {
  const ledger = createLedger();
  const draft = ledger.addSquad(7, { ids, contact: ids[0] });
  const asked: string[] = [];
  const fates: Record<string, 'lost' | 'unanswered' | undefined> = {};
  const storm = createStorm(1, (kind, ...rest) => {
    asked.push(kind);
    const reply = fates[kind] !== 'lost' && ledger.answer(kind, ...rest);
    if (fates[kind]) throw new ApiError('请求超时');
    return reply;
  });
  const after = <T>(work: T) => storm.calm().then(() => work);
  await storm.calm();
  const phone = createPhone(storm);
  const page = await after(phone.openPage());
  const squad = () => page.view().squads[0]!;

  async function quote() {
    if (!page.view().entry.agreementChecked) page.toggleAgreement();
    await after(page.submitSquad(squad()));
  }
  async function pay() {
    await quote();
    await after(page.confirmRegistration());
  }
  /** Paid, and the phone doesn't know. */
  async function payInDoubt() {
    Object.assign(fates, { 'submit-registration': 'unanswered', 'payment-result': 'lost' });
    await pay();
    Object.assign(fates, { 'submit-registration': undefined, 'payment-result': undefined });
    asked.length = 0;
  }
  function pick(picked: number[]) {
    page.openMemberPicker(squad());
    page.finishPickerSelection(picked);
  }
  return { ledger, draft, asked, fates, storm, after, phone, page, squad, quote, pay, payInDoubt, pick };
}

describe('loading', () => {
  it('chooses the first squad project where the address names none, and loads once', async () => {
    const { phone, after, asked } = await setUp();
    asked.length = 0;
    const page = await after(phone.openPage({ categoryId: '' }));
    expect(page.view()).toMatchObject({ selectedCategoryId: PROJECT, loading: false, captainBalance: 9999 });
    expect(asked).toEqual(['registration-list']);
  });

  it('offers every stored attempt where there is no project, and opens a paid one under its own', async () => {
    const { phone, after, payInDoubt } = await setUp();
    await payInDoubt();
    const getBootstrap = async () => ({ categories: [] });
    const page = await after(phone.openPage({ tournamentId: '2', categoryId: '' }, { getBootstrap }));
    expect(page.view()).toMatchObject({ selectedCategory: null, errorText: '', orphanAttempts: [{ squad_id: 1 }] });

    await after(page.resumeRegistration(page.view().orphanAttempts[0]!));
    expect(page.opened).toMatchObject([{ params: { tournamentId: '1', categoryId: '5', squadId: '1' } }]);
  });

  it('says beneath the login prompt why there is nothing on show', async () => {
    const { phone, after } = await setUp();
    const page = await after(phone.openPage({}, { getTeam: () => Promise.reject(new LoginRequired()) }));
    expect([page.prompts.length, page.view().errorText]).toEqual([1, '请先登录']);
  });

  it('settles a stored attempt, says so and asks for the list again; a dropped load leaves it stored', async () => {
    const { phone, after, asked, payInDoubt } = await setUp();
    await payInDoubt();
    const dropped = phone.openPage({}, { getTeam: async () => (dropped.blur(), { team: null, members: [] }) });
    await after(dropped);
    expect(asked.splice(0)).toEqual(['registration-list']);

    const page = await after(phone.openPage());
    expect(asked).toEqual(['registration-list', 'payment-result', 'registration-list']);
    expect(page.view()).toMatchObject({ noticeText: '已支付 100 钻石。当前状态：待审核。', pendingAttempts: [] });
  });

  it.each([
    [{ id: '7', money: '12.50' }, 12.5],
    [{ id: 7, money: '1e3' }, null],
    [{ id: 7, money: -1 }, null],
    [{ id: 8, money: 5 }, null],
  ])('reads the wallet %j as %s', async (wallet, balance) => {
    const { phone, after } = await setUp();
    const page = await after(phone.openPage({}, { getWallet: async () => wallet }));
    expect(page.view().captainBalance).toBe(balance);
  });

  it('keeps tick and roster over a look at the rules, but not for another account', async () => {
    const { page, after, asked, pick, squad, storm } = await setUp();
    pick([10, 9]);
    page.toggleAgreement();
    asked.length = 0;
    page.openSignupAgreement('rules');
    await after(page.comeBack());
    expect(asked).toEqual([]);
    expect(page.view().rosterFor(squad())).toEqual({ member_user_ids: [10, 9], contact_user_id: 10 });
    expect(page.view()).toMatchObject({ entry: { agreementChecked: true }, busyKey: '', captainBalance: 9999 });

    page.openSignupAgreement('policy');
    storm.switchAccount();
    await after(page.comeBack());
    expect(page.view()).toMatchObject({ entry: { agreementChecked: false }, currentUserId: 8, squads: [] });
  });

  it('looks again on the way back from the detail, and ends a load that leaving had dropped', async () => {
    const { page, after, draft, squad } = await setUp();
    page.openSquadDetail(squad());
    draft.status = 'rejected';
    await after(page.comeBack());
    expect(squad().status).toBe('rejected');

    void page.reload();
    page.openSignupAgreement('rules');
    await after(page.comeBack());
    expect(page.view().loading).toBe(false);
  });

  it('keeps what the captain has entered wherever the way back leads from, and asks for news', async () => {
    const { page, after, asked, pick, squad, draft } = await setUp();
    pick([10, 9]);
    page.toggleAgreement();
    asked.length = 0;
    draft.ids = [7];
    await after(page.comeBack());
    expect(asked).toEqual(['registration-list']);
    expect(page.view().rosterFor(squad()).member_user_ids).toEqual([10, 9]);
    expect(page.view()).toMatchObject({ entry: { agreementChecked: true } });
  });

  it('forgets what was picked for a squad that has been entered elsewhere since', async () => {
    const { page, after, pick, squad, draft } = await setUp();
    pick([10, 9]);
    for (const status of ['submitted', 'rejected']) {
      draft.status = status;
      await after(page.comeBack());
    }
    expect(page.view().rosterFor(squad()).member_user_ids).toEqual([7, 8]);
  });

  it('does not go back to the roster before the quoted one when a slow load ends', async () => {
    const { phone, after } = await setUp();
    const team = { team: null, members: [] };
    const slow = Promise.withResolvers<typeof team>();
    const getTeam = jest.fn(async () => team);
    const page = await after(phone.openPage({}, { getTeam }));
    const squad = page.view().squads[0]!;
    page.openMemberPicker(squad);
    page.finishPickerSelection([7, 10]);
    page.toggleAgreement();

    getTeam.mockReturnValueOnce(slow.promise);
    await after(page.comeBack());
    await after(page.submitSquad(squad));
    slow.resolve(team);
    await after(page.closeDialog());
    expect(page.view().rosterFor(page.view().squads[0]!).member_user_ids).toEqual([7, 10]);
  });

  it('takes whoever left the team off the roster, the contact too', async () => {
    const { page, squad } = await setUp([99, 8, 7]);
    expect(page.view().rosterFor(squad())).toEqual({ member_user_ids: [8, 7], contact_user_id: 7 });
  });
});

describe('a change that fails', () => {
  it('keeps the unsaved roster', async () => {
    const { page, after, fates, pick, squad, asked } = await setUp();
    pick([9, 7]);
    fates['update-roster'] = 'lost';
    await after(page.saveRoster(squad()));
    expect(asked.at(-1)).toBe('registration-list');
    expect(page.view().rosterFor(squad())).toEqual({ member_user_ids: [9, 7], contact_user_id: 7 });
  });

  it.each([
    ['lost', 'submitted', true, ['请求超时']],
    ['unanswered', 'withdrawn', false, ['报名已撤回。']],
  ] as const)(
    'a withdrawal that is %s leaves the squad %s, its dialog open: %s',
    async (fate, status, isOpen, told) => {
      const { page, after, fates, pay, squad } = await setUp();
      await pay();
      await after(page.comeBack());
      page.withdrawSquad(squad());
      fates['withdraw-registration'] = fate;
      await after(page.confirmWithdraw());
      expect([page.toasts, squad().status, !!page.view().withdrawal]).toEqual([told, status, isOpen]);
    },
  );

  it('is told as done where only the reply was lost', async () => {
    const { page, after, fates, pick, squad } = await setUp();
    Object.assign(fates, { 'update-roster': 'unanswered', discard: 'unanswered', create: 'unanswered' });
    pick([9, 7]);
    await after(page.saveRoster(squad()));
    page.discardSquad(squad());
    await after(page.confirmDiscard());
    await after(page.createSquad(1));
    expect(page.toasts).toEqual(['名单已保存，尚未提交报名或扣款。', '本次报名草稿已放弃，可以重新建立该小队。']);
    expect(page.view()).toMatchObject({ discard: null, activeSquad: { squad_no: 1, members: [] } });
  });

  it('is told as done where only the reading after it was lost', async () => {
    const { page, after, fates } = await setUp();
    fates['registration-list'] = 'lost';
    await after(page.createSquad(2));
    expect(page.toasts).toEqual(['小队已建立']);
  });

  it('closes a withdrawal whose squad has been paid for anew elsewhere', async () => {
    const { page, after, fates, pay, squad, ledger } = await setUp();
    await pay();
    await after(page.comeBack());
    page.withdrawSquad(squad());
    ledger.payments.push({ ...ledger.payments[0]!, id: 99 });
    fates['withdraw-registration'] = 'lost';
    await after(page.confirmWithdraw());
    expect([squad().payment?.id, page.view().withdrawal]).toEqual([99, null]);
    expect(page.toasts).toEqual(['原报名已撤回，该小队当前另有一笔报名，请核对']);
  });
});

it('tells of a withdrawal in a toast, and of the refund on the page', async () => {
  const { page, after, pay, squad } = await setUp();
  await pay();
  await after(page.comeBack());
  page.withdrawSquad(squad());
  await after(page.confirmWithdraw());
  expect([page.toasts, page.view().noticeText]).toEqual([['报名已撤回。'], '100 钻石退还原付款账户。']);
});

describe('paying', () => {
  it('opens the success page without a load before it, and does not tell of the payment again', async () => {
    const { page, pay, asked, after } = await setUp();
    await pay();
    expect(asked.slice(1)).toEqual(['update-roster', 'payment-quote', 'submit-registration']);
    expect(page.opened).toMatchObject([{ params: { mode: 'team', squadId: '1', amount: '100', projectMode: '2v2' } }]);
    await after(page.comeBack());
    expect(page.view().noticeText).toBe('');
  });

  it('offers a changed price anew, and says no more of it once that has been confirmed', async () => {
    const { page, after, quote, ledger, fates } = await setUp();
    await quote();
    ledger.terms.unitFee = 60;
    await after(page.confirmRegistration());
    expect(page.view()).toMatchObject({
      noticeText: '报名费用或名单已更新，请核对新报价后再次确认。',
      confirmation: { quote: { fee_diamonds: 120 } },
    });
    Object.assign(fates, { 'submit-registration': 'lost', 'payment-result': 'lost' });
    await after(page.confirmRegistration());
    expect(page.view()).toMatchObject({ noticeText: '', pendingAttempts: [{ fee_diamonds: 120 }] });
  });

  it('offers no new price while the old request is in doubt, and shows the roster that was sent', async () => {
    const { page, after, quote, ledger, fates, pick, squad } = await setUp([]);
    pick([9, 10]);
    await quote();
    ledger.terms.unitFee = 60;
    fates['payment-result'] = 'lost';
    await after(page.confirmRegistration());
    expect(page.view()).toMatchObject({ confirmation: null, pendingAttempts: [{ fee_diamonds: 100 }] });
    expect(squad().members).toMatchObject([{ user_id: 9 }, { user_id: 10 }]);
  });

  it('sends nothing where the squad has a stored request with other terms', async () => {
    const { page, after, quote, phone, asked } = await setUp();
    await quote();
    const other = { ...page.view().confirmation!.quote, quote_version: 'f'.repeat(64) };
    await after(phone.attempts.rememberSquadRegistration(7, other));
    await after(page.confirmRegistration());
    expect([page.toasts, asked.at(-1)]).toEqual([['该小队已有待确认报名，请先核对原请求'], 'payment-quote']);
  });

  it('tells of a refund that it finds for an old request', async () => {
    const { page, after, payInDoubt, ledger } = await setUp();
    await payInDoubt();
    ledger.payments[0]!.status = 'refunded';
    await after(page.resumeRegistration(page.view().pendingAttempts[0]!));
    expect(page.view().noticeText).toBe('原报名请求已确认，已退还 100 钻石。重新报名需要再次确认。');
    expect(page.opened).toEqual([]);
  });

  it.each([
    ['still there', [{ pathname: '/events/squad-signup', params: { tournamentId: '1', categoryId: '5' } }]],
    ['gone', []],
  ])('stores nothing for another account, and a screen that is %s asks for %j', async (screen, prompts) => {
    const { page, after, quote, storm, phone } = await setUp();
    await quote();
    storm.switchAccount();
    void page.confirmRegistration();
    await after(screen === 'gone' && page.close());
    expect(page.prompts).toEqual(prompts);
    expect(await after(phone.attempts.readPendingSquadRegistrations(7))).toEqual([]);
  });
});

it.each([
  [5, ['approved', 'locked', 'submitted'], 0, [1, 2, 3]],
  [2, ['approved', 'approved'], 0, [1, 2]],
  [3, ['cancelled', 'approved'], 1, [2]],
  [3, ['withdrawn', 'draft', 'approved'], 0, [1, 3]],
])('with at most %i squads, %j leave number %i and show %j', (maxSquads, statuses, next, shown) => {
  const squads = statuses.map((status, i) => readSquad({ id: i + 1, squad_no: i + 1, status })).reverse();
  const view = describeSignup({ ...FIRST_STATE, maxSquads, squads });
  expect([view.nextSquadNo, view.shownSquads.map(({ id }) => id)]).toEqual([next, shown]);
});

describe('the picker', () => {
  const members = pickerMembersOf(
    [
      { user_id: 1, nickname: 'Ann', is_registered: '0', entry_squad_name: '0' },
      { user_id: 2, talvo_id: 'ann' },
      { user_id: 3, is_registered: 2 },
      { user_id: 4, game_id: 'hANNa' },
    ].map(readMember),
    [
      { id: 1, status: 'approved', squad_name: '一队', members: [{ user_id: 2 }] },
      { id: 2, status: 'approved', qualification_status: 'cancelled', members: [{ user_id: 4 }] },
    ].map(readSquad),
    3,
  );

  it('stays closed beside a squad that came without its id', () => {
    const view = describeSignup({ ...FIRST_STATE, squads: [readSquad({ status: 'draft' })] });
    expect(view.squadById(view.pickerSquadId)).toBeUndefined();
  });

  it('knows who is taken, and searches all but the Talvo number', () => {
    expect(members.map(takenBy)).toEqual(['', '一队', '其他参赛队伍', '']);
    expect(findMembers(members, 'all', ' ann ').map(({ user_id }) => user_id)).toEqual([1, 4]);
    expect(findMembers(members, 'occupied', '3')).toEqual([members[2]]);
  });

  it.each([
    [[4], 1, 2, [4, 1]],
    [[4], 1, 1, [4]],
    [[4], 2, 0, [4]],
    [[2, 4], 2, 2, [4]],
  ])('in %j, a press on %i under the limit %i gives %j', (draft, id, limit, next) => {
    expect(toggleDraftMember(draft, members[id - 1]!, limit)).toEqual(next);
  });
});
