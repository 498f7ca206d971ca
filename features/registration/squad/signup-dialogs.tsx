import { AppDialog, type AppDialogAction } from '@/ui/overlay/dialog';

import { type FeeCarrier, registrationRefundText } from '../fees';
import { FeeTerms } from '../kit/fee-breakdown';
import { squadSignupCopy } from '../squad-rules';
import type { SquadConfirmation } from './signup-state';
import { paymentParagraphOf, retryParagraphOf } from './signup-texts';
import type { SignupProps } from './use-squad-signup';

type Question = { title: string; message: string; fee?: FeeCarrier; paragraphs: string[]; action: AppDialogAction };

/** At most one of the three is open: none opens over another. */
function questionOf(page: SignupProps): Question | null {
  const { confirmation, withdrawal, discard, busyKey } = page.view;
  if (confirmation) return confirmationQuestion(confirmation, page);
  if (withdrawal) {
    const { squadName, payment, alreadyRefunded } = withdrawal;
    return {
      title: '撤回报名',
      message: `确定撤回「${squadName}」？`,
      paragraphs: [alreadyRefunded ? '本次仅撤回报名，不会重复退款。' : registrationRefundText(payment)],
      action: { label: '确认撤回', loading: busyKey.startsWith('withdraw-'), onPress: page.signup.confirmWithdraw },
    };
  }
  if (!discard) return null;
  return {
    title: '放弃本次报名',
    message: `确定放弃「${discard.squadName}」的报名草稿？`,
    paragraphs: ['仅清除本参赛小队的草稿名单并释放小队序号，不会解散所属战队。之后可重新建立该队。'],
    action: { label: '确认放弃', loading: busyKey.startsWith('discard-'), onPress: page.signup.confirmDiscard },
  };
}

function confirmationQuestion(confirmation: SquadConfirmation, { view, signup }: SignupProps): Question {
  const { quote, existing, squadName } = confirmation;
  const copy = squadSignupCopy(quote.fee_diamonds, quote);
  const press = view.balanceShort
    ? { label: '去充值', onPress: signup.openRecharge }
    : { label: existing ? '确认原请求' : copy.confirmAction, onPress: signup.confirmRegistration };
  return {
    title: existing ? '确认原报名请求' : '确认报名',
    message: `${squadName} · ${copy.confirmation}`,
    fee: quote,
    paragraphs: [paymentParagraphOf(confirmation, view.balanceShort), retryParagraphOf(confirmation), copy.withdrawal],
    action: { ...press, grow: 1.8, loading: view.busyKey.startsWith('pay-') },
  };
}

export function SignupDialogs(page: SignupProps) {
  const { view, signup } = page;
  const question = questionOf(page);
  const cancel = { label: '取消', disabled: view.busyKey !== '', onPress: signup.closeDialog };
  return (
    <AppDialog
      visible={!!question}
      variant="light"
      title={question?.title}
      message={question?.message}
      actions={question ? [cancel, { ...question.action, variant: 'primary' }] : []}
      onRequestClose={signup.closeDialog}
    >
      <FeeTerms snapshot={question?.fee} members={view.teamMembers} paragraphs={question?.paragraphs ?? []} />
    </AppDialog>
  );
}
