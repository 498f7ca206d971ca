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
  onSubmitted: () => void;
};

/** What is a fit amount is for the service to say. A retry without any edit in between is the same request. */
export function useWithdrawal({ onShow, onSubmitted }: Settings) {
  const [amount, setAmount] = useState('');
  const [running, run] = useDeeds(onShow, withdrawals);
  const held = useRef<{ amount: string; key: string } | null>(null);

  function changeWithdrawAmount(text: string) {
    if (text !== held.current?.amount) held.current = null;
    setAmount(text);
  }

  async function submitWithdrawal() {
    if (!amount) return;
    const isRetry = held.current !== null;
    held.current ??= { amount, key: newRequestKey() };
    const { key } = held.current;
    const end = await run('withdraw', {
      send: () => applyNetbarWithdrawal(amount, key),
      done: () => '提现申请已提交，请等待审核',
      failed: '提现申请失败，请重试',
      doubt: '可能已经提交，请核对提现记录',
      // The service performs a key once.
      isHarmless: isRetry,
    });
    tellEnd(end);
    if (end?.is !== 'done') return;
    changeWithdrawAmount('');
    onSubmitted();
  }

  return { amount, isSubmitting: running !== null, changeWithdrawAmount, submitWithdrawal };
}
