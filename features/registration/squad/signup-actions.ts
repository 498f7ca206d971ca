// What the captain does to a squad short of paying for it, and the ways to other pages.
import { asRecord } from '@/core/api/readers';
import { type Deed, type End, type OnShow, createDeeds } from '@/core/deeds';
import { USER_AGREEMENT, policyHref } from '@/shell/policies/policies';

import { registrationRefundText } from '../fees';
import { type SquadRegistration, readSquadPayment } from '../squad-records';
import { isRefunded, requireSquadFee } from '../squad-rules';
import type { SignupLoad } from './signup-load';
import type { SignupMeans, SignupPage } from './signup-page';
import type { SignupPayment } from './signup-payment';
import { type SquadWithdrawal, hasContact, holdsRoster, membersOn, rosterOf, squadNameOf } from './signup-state';
import { sizeTextOf } from './signup-texts';

/** Another device has: the withdrawal was of the round before. */
const ENTERED_ANEW = '原报名已撤回，该小队当前另有一笔报名，请核对';
const WITHDRAWN = '报名已撤回。';

export function createSignupActions(page: SignupPage, means: SignupMeans, load: SignupLoad, payment: SignupPayment) {
  const { set, view } = page;
  const { changePlatformSquad, requestPlatformSquadRegistration } = means.protocol;
  const deeds = createDeeds<string>(tellEnd, { account: means.account });

  const onShow: OnShow = {
    get: () => (load.isFresh() ? { is: 'ready', data: null } : { is: 'failed', step: 'quiet', error: null }),
    readAgain: () => load.loadSquadSignup('quiet'),
  };

  function tellEnd(end: End) {
    if (end.is !== 'done') page.showSquadOperationFeedback(end.error, end.text);
    else if (end.text) means.toast({ message: end.text, type: 'success' });
  }

  async function change<Result>(key: string, deed: Deed<Result>) {
    const end = await page.whileBusy(key, () => deeds.run(key, deed));
    if (end?.isSeen) tellEnd(end);
    return end;
  }

  async function sendRoster(squad: SquadRegistration, userId: number) {
    const roster = view().rosterFor(squad);
    await changePlatformSquad('update-roster', { squad_id: squad.id, ...roster }, userId);
    const members = membersOn(roster, view().teamMembers);
    page.changeSquad(squad.id, { members, contact_user_id: roster.contact_user_id });
    page.enterRoster(squad.id, undefined);
  }

  /** The signup may have closed since the page was drawn, whose buttons then still look alive. */
  function readAgainIfClosed() {
    if (!view().signupOpen) void load.loadSquadSignup('quiet');
  }

  return {
    /** For as long as the page is seen; returns the end of that. */
    attend: () => deeds.attend(() => onShow),

    async createSquad(squad_no: number) {
      const { signupOpen, captain, busy, selectedCategoryId, currentUserId } = view();
      if (!signupOpen || !captain || busy) return readAgainIfClosed();
      await change(`create-${squad_no}`, {
        send: () => changePlatformSquad('create', { category_id: selectedCategoryId, squad_no }, currentUserId),
        isDone: () => view().activeSquad?.squad_no === squad_no,
        done: () => (load.isFresh() ? '' : '小队已建立'),
        failed: '创建小队失败',
      });
    },

    openMemberPicker(squad: SquadRegistration) {
      if (!view().canEditSquad(squad)) return readAgainIfClosed();
      set({ pickerSquadId: squad.id });
    },

    closeMemberPicker: () => set({ pickerSquadId: 0 }),

    finishPickerSelection(ids: number[]) {
      const { pickerSquadId, squadById, rosterFor, currentUserId } = view();
      const squad = squadById(pickerSquadId);
      if (!squad) return;
      page.enterRoster(squad.id, rosterOf(ids, rosterFor(squad).contact_user_id, currentUserId));
      set({ pickerSquadId: 0 });
    },

    async saveRoster(squad: SquadRegistration) {
      const { canEditSquad, rosterFor, currentUserId } = view();
      if (!canEditSquad(squad)) return readAgainIfClosed();
      const roster = rosterFor(squad);
      await change(`save-${squad.id}`, {
        send: () => sendRoster(squad, currentUserId),
        isDone: () => holdsRoster(view().squadById(squad.id), roster),
        done: () => '名单已保存，尚未提交报名或扣款。',
        failed: '保存名单失败',
        isHarmless: true,
      });
    },

    toggleAgreement() {
      const { busy, entry } = view();
      if (!busy) set({ entry: { ...entry, agreementChecked: !entry.agreementChecked } });
    },

    async submitSquad(squad: SquadRegistration) {
      const { canEditSquad, entry, isComplete, rosterFor, perPersonPricing, currentUserId } = view();
      if (!canEditSquad(squad)) return readAgainIfClosed();
      if (!entry.agreementChecked)
        return means.toast({ message: '请先阅读并同意赛事报名规则与用户协议。', type: 'error' });
      if (!isComplete(squad))
        return set({ errorText: `第${squad.squad_no}队需要选择${sizeTextOf(squad, perPersonPricing)}名成员` });
      if (!hasContact(rosterFor(squad))) return set({ errorText: '请先设置名单中的联系人' });

      set({ errorText: '', pickerSquadId: 0 });
      const end = await change(`quote-${squad.id}`, {
        send: async () => {
          // The service quotes the roster that it holds, which must be the one on show.
          await sendRoster(squad, currentUserId);
          load.catchUp();
          return payment.askQuote(squad.id, currentUserId);
        },
        take: () => {},
        failed: '报名报价加载失败',
        doubt: '请重试',
        isHarmless: true,
      });
      if (end?.is !== 'done' || !end.isSeen || !end.result) return;
      set({
        confirmation: {
          quote: end.result,
          squadName: squadNameOf(squad),
          retry: squad.status === 'rejected',
          previousRefunded: isRefunded(squad.payment) && !squad.payment?.refund_pending,
        },
      });
    },

    withdrawSquad(squad: SquadRegistration) {
      if (view().busy || !view().canWithdraw(squad)) return;
      try {
        if (squad.payment) requireSquadFee(squad.payment.amount_diamonds);
        set({
          withdrawal: {
            squadId: squad.id,
            squadName: squadNameOf(squad),
            payment: squad.payment,
            alreadyRefunded: isRefunded(squad.payment),
          },
        });
      } catch (error) {
        page.showSquadOperationFeedback(error, '撤回报名参数无效');
      }
    },

    async confirmWithdraw() {
      const { withdrawal, busyKey, currentUserId } = view();
      if (!withdrawal || busyKey) return;
      const { squadId, payment: paid } = withdrawal;
      const squad = () => view().squadById(squadId);
      const fields = { squad_id: squadId, payment_id: paid?.id ?? 0 };
      const end = await change(`withdraw-${squadId}`, {
        send: () => requestPlatformSquadRegistration('withdraw-registration', fields, currentUserId),
        isDone() {
          const { status, payment: latest } = squad() ?? {};
          return status === 'withdrawn' || (!!latest && latest.id !== paid?.id);
        },
        done(reply) {
          const isEnteredAnew = load.isFresh() && squad() && squad()?.status !== 'withdrawn';
          return isEnteredAnew ? ENTERED_ANEW : withdrawnText(withdrawal, reply ?? squad());
        },
        failed: '撤回结果尚未确认，请核对原付款轮次',
      });
      if (end?.is !== 'done') return;
      // What becomes of the coupons takes longer to read than a toast stays.
      set({ withdrawal: null, noticeText: end.text === WITHDRAWN ? registrationRefundText(paid) : '' });
    },

    discardSquad(squad: SquadRegistration) {
      if (!view().busy && view().canDiscard(squad))
        set({ discard: { squadId: squad.id, squadName: squadNameOf(squad) } });
    },

    async confirmDiscard() {
      const { discard, busyKey, currentUserId } = view();
      if (!discard || busyKey) return;
      const { squadId } = discard;
      const end = await change(`discard-${squadId}`, {
        send: () => changePlatformSquad('discard', { squad_id: squadId }, currentUserId),
        isDone: () => !view().squadById(squadId),
        done: () => '本次报名草稿已放弃，可以重新建立该小队。',
        failed: '放弃小队失败',
      });
      if (end?.is === 'done') set({ discard: null });
    },

    closeDialog() {
      if (!view().busyKey) set({ confirmation: null, withdrawal: null, discard: null });
    },

    openSignupAgreement(kind: 'rules' | 'policy') {
      if (view().busy) return;
      load.leaveToRead();
      means.open(
        kind === 'rules'
          ? { pathname: '/events/signup-rules', params: page.projectParams() }
          : policyHref(USER_AGREEMENT),
      );
    },

    openSquadDetail(squad: SquadRegistration) {
      const params = { mode: 'team', ...page.projectParams(), squadId: String(squad.id) };
      if (!view().busy) means.open({ pathname: '/events/registration-detail', params });
    },

    openRecharge() {
      set({ confirmation: null });
      means.open('/home/recharge');
    },
  };
}

function withdrawnText({ alreadyRefunded }: SquadWithdrawal, record: unknown): string {
  if (readSquadPayment(asRecord(record)?.payment).refund_pending) return '报名已撤回，退款处理中，请稍后查看。';
  return alreadyRefunded ? '报名已撤回，本轮费用此前已退款，本次不会重复退款。' : WITHDRAWN;
}
