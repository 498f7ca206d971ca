// What the captain does to a squad short of paying for it, and the ways to other pages.
import { asRecord } from '@/core/api/readers';
import { USER_AGREEMENT, policyHref } from '@/shell/policies/policies';

import { registrationRefundText } from '../fees';
import { type SquadRegistration, readSquadPayment } from '../squad-records';
import { isRefunded, requireSquadFee } from '../squad-rules';
import type { SignupLoad } from './signup-load';
import type { SignupMeans, SignupPage } from './signup-page';
import type { SignupPayment } from './signup-payment';
import { type SquadWithdrawal, hasContact, membersOn, rosterOf, squadNameOf } from './signup-state';
import { sizeTextOf } from './signup-texts';

/** Another device has: the withdrawal was of the round before. */
const ENTERED_ANEW = '原报名已撤回，该小队当前另有一笔报名，请核对';

export function createSignupActions(page: SignupPage, means: SignupMeans, load: SignupLoad, payment: SignupPayment) {
  const { set, view } = page;
  const { changePlatformSquad, requestPlatformSquadRegistration } = means.protocol;
  const tell = (message: string) => means.toast({ message, type: 'success' });

  /** A change whose reply was lost may have happened all the same: after a failure, which it answers, the page looks again. */
  async function change(key: string, fallback: string, work: (userId: number) => Promise<unknown>) {
    const hasFailed = await page.whileBusy(key, () =>
      work(view().currentUserId).then(
        () => false,
        (error: unknown) => {
          page.showSquadOperationFeedback(error, fallback);
          return true;
        },
      ),
    );
    if (hasFailed) await load.loadSquadSignup('quiet');
    return hasFailed;
  }

  async function sendRoster(squad: SquadRegistration, userId: number) {
    const roster = view().rosterFor(squad);
    await changePlatformSquad('update-roster', { squad_id: squad.id, ...roster }, userId);
    const members = membersOn(roster, view().teamMembers);
    page.changeSquad(squad.id, { members, contact_user_id: roster.contact_user_id });
    page.enterRoster(squad.id, undefined);
  }

  return {
    async createSquad(squad_no: number) {
      const { signupOpen, captain, busy, selectedCategoryId } = view();
      if (!signupOpen || !captain || busy) return;
      await change(`create-${squad_no}`, '创建小队失败', async (userId) => {
        await changePlatformSquad('create', { category_id: selectedCategoryId, squad_no }, userId);
        await load.loadSquadSignup();
      });
    },

    openMemberPicker(squad: SquadRegistration) {
      if (view().canEditSquad(squad)) set({ pickerSquadId: squad.id });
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
      if (!view().canEditSquad(squad)) return;
      await change(`save-${squad.id}`, '保存名单失败', async (userId) => {
        await sendRoster(squad, userId);
        tell('名单已保存，尚未提交报名或扣款。');
        await load.loadSquadSignup();
      });
    },

    toggleAgreement() {
      const { busy, entry } = view();
      if (!busy) set({ entry: { ...entry, agreementChecked: !entry.agreementChecked } });
    },

    async submitSquad(squad: SquadRegistration) {
      const { canEditSquad, entry, isComplete, rosterFor, perPersonPricing } = view();
      if (!canEditSquad(squad)) return;
      if (!entry.agreementChecked)
        return means.toast({ message: '请先阅读并同意赛事报名规则与用户协议。', type: 'error' });
      if (!isComplete(squad))
        return set({ errorText: `第${squad.squad_no}队需要选择${sizeTextOf(squad, perPersonPricing)}名成员` });
      if (!hasContact(rosterFor(squad))) return set({ errorText: '请先设置名单中的联系人' });

      await change(`quote-${squad.id}`, '报名报价加载失败', async (userId) => {
        set({ errorText: '', pickerSquadId: 0 });
        // The service quotes the roster that it holds, which must be the one on show.
        await sendRoster(squad, userId);
        load.catchUp();
        set({
          confirmation: {
            quote: await payment.askQuote(squad.id, userId),
            squadName: squadNameOf(squad),
            retry: squad.status === 'rejected',
            previousRefunded: isRefunded(squad.payment) && !squad.payment?.refund_pending,
          },
        });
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
      const { withdrawal, busyKey } = view();
      if (!withdrawal || busyKey) return;
      const { squadId } = withdrawal;
      const hasFailed = await change(`withdraw-${squadId}`, '撤回结果尚未确认，请核对原付款轮次', async (userId) => {
        const fields = { squad_id: squadId, payment_id: withdrawal.payment?.id ?? 0 };
        const reply = await requestPlatformSquadRegistration('withdraw-registration', fields, userId);
        set({ withdrawal: null });
        const squad = (await load.loadSquadSignup()) && view().squadById(squadId);
        const isEnteredAnew = squad && squad.status !== 'withdrawn';
        const [message, noticeText] = isEnteredAnew ? [ENTERED_ANEW, ''] : withdrawnTexts(withdrawal, reply);
        tell(message);
        // A load clears the notice.
        if (noticeText) set({ noticeText });
      });
      if (hasFailed && view().squadById(squadId)?.status === 'withdrawn') tell('报名已撤回。');
    },

    discardSquad(squad: SquadRegistration) {
      if (!view().busy && view().canDiscard(squad))
        set({ discard: { squadId: squad.id, squadName: squadNameOf(squad) } });
    },

    async confirmDiscard() {
      const { discard, busyKey } = view();
      if (!discard || busyKey) return;
      await change(`discard-${discard.squadId}`, '放弃小队失败', async (userId) => {
        await changePlatformSquad('discard', { squad_id: discard.squadId }, userId);
        set({ discard: null });
        tell('本次报名草稿已放弃，可以重新建立该小队。');
        await load.loadSquadSignup();
      });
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

/** For a toast, and for the page: what becomes of the coupons takes longer to read. */
function withdrawnTexts({ payment, alreadyRefunded }: SquadWithdrawal, reply: unknown): [string, string] {
  if (readSquadPayment(asRecord(reply)?.payment).refund_pending) return ['报名已撤回，退款处理中，请稍后查看。', ''];
  if (alreadyRefunded) return ['报名已撤回，本轮费用此前已退款，本次不会重复退款。', ''];
  return ['报名已撤回。', registrationRefundText(payment)];
}
