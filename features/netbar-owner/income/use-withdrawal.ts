import { useRef, useState } from 'react';

import { type OnShow, createDeeds } from '@/core/deeds';
import { tellEnd } from '@/shell/access/failures';
import { toastEnd, useDeeds } from '@/ui/page/use-deeds';

import { applyNetbarWithdrawal } from '../api';

function newRequestKey() {
  const letters = Array.from({ length: 8 }, () => Math.floor(Math.random() * 36).toString(36));
  return `wd_${Date.now()}-${letters.join('')}`;
}

const withdrawals = createDeeds<'withdraw'>(toastEnd);

export type Withdrawal = ReturnType<typeof useWithdrawal>;

type Settings = {
  /** The balance and the withdrawals that lowered it. */
  onShow: OnShow;
  /** How many withdrawals there are, as far as that is on show. */
  countNow: () => number | null;
  onSubmitted: () => void;
};

/** What is a fit amount is for the service to say. A retry without any edit in between is the same request. */
export function useWithdrawal({ onShow, countNow, onSubmitted }: Settings) {
  const [amount, setAmount] = useState('');
  const [running, run] = useDeeds(onShow, withdrawals);
  const held = useRef<{ amount: string; key: string } | null>(null);

  function changeWithdrawAmount(text: string) {
    if (text !== held.current?.amount) held.current = null;
    setAmount(text);
  }

  async function submitWithdrawal() {
    if (!amount) return;
    held.current ??= { amount, key: newRequestKey() };
    const { key } = held.current;
    const before = countNow();
    const end = await run('withdraw', {
      send: () => applyNetbarWithdrawal(amount, key),
      isDone: () => before !== null && (countNow() ?? 0) > before,
      done: () => '提现申请已提交，请等待审核',
      failed: '提现申请失败，请重试',
    });
    tellEnd(end);
    if (end?.is !== 'done') return;
    changeWithdrawAmount('');
    onSubmitted();
  }

  return { amount, isSubmitting: running !== null, changeWithdrawAmount, submitWithdrawal };
}
