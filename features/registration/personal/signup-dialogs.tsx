import { AppConfirmDialog } from '@/ui/overlay/confirm-dialog';
import { AppDialog } from '@/ui/overlay/dialog';

import { isFreeRegistration, registrationRefundText } from '../fees';
import { FeeTerms } from '../kit/fee-breakdown';
import { personalFeeCopy } from '../kit/personal-texts';
import type { SignupViewProps } from './signup-page';
import { type ConfirmTarget, isAttempt } from './signup-state';

function noteOf(target: ConfirmTarget): string {
  if (target.amount_diamonds > 0) return '仅点击确认后提交报名并扣款；网络异常时保留原请求编号。';
  return isFreeRegistration(0, target)
    ? '仅点击确认后提交报名，本次免费。'
    : '仅点击确认后提交报名并使用抵用券，本次实付 0 钻石。';
}

function textsOf(target: ConfirmTarget) {
  const { amount, confirm } = personalFeeCopy(target.amount_diamonds, target);
  // The balance says nothing about a stored request: it may be low because that was paid.
  if (isAttempt(target)) {
    return { title: '确认原报名请求', message: `使用原确认参数继续同一笔报名。 ${amount}`, action: '确认原请求' };
  }
  const isShort = target.balance_diamonds < target.amount_diamonds;
  return {
    title: '确认报名',
    message: `请核对本次报名费用。 ${amount}`,
    action: isShort ? '余额不足' : confirm,
    isShort,
  };
}

export function ConfirmDialog({ page, state: { confirmTarget: target, busy } }: SignupViewProps) {
  const texts = target && textsOf(target);
  return (
    <AppDialog
      variant="light"
      visible={target !== null}
      title={texts?.title}
      message={texts?.message}
      actions={[
        { label: '取消', disabled: busy !== '', onPress: page.cancelDialog },
        {
          label: texts?.action ?? '',
          variant: 'primary',
          grow: 2.2,
          disabled: texts?.isShort,
          loading: busy === 'submit',
          onPress: page.confirmRegistration,
        },
      ]}
      onRequestClose={page.cancelDialog}
    >
      <FeeTerms snapshot={target} paragraphs={target ? [noteOf(target)] : []} />
    </AppDialog>
  );
}

export function WithdrawDialog({ page, state: { withdrawTarget: target, busy } }: SignupViewProps) {
  return (
    <AppConfirmDialog
      variant="light"
      visible={target !== null}
      title="撤回报名"
      message={`确认撤回报名？${registrationRefundText(target?.payment)}`}
      confirmLabel="确认撤回"
      isRunning={busy === 'withdraw'}
      mayCancel={busy === ''}
      onRequestClose={page.cancelDialog}
      onCancel={page.cancelDialog}
      onConfirm={page.withdrawRegistration}
    />
  );
}
