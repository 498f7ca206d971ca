import { useRef, useState } from 'react';

import { beginAccountSessionRead, isAccountSessionReadCurrent } from '@/core/account/guard';
import { useAction } from '@/core/use-action';
import { applyNetbarWithdrawal } from '@/features/home-netbar/api';
import { tellFailure } from '@/shell/access/failures';
import { showAppToast } from '@/ui/overlay/toast';

import { OWNER_HUB } from '../panel';

function newRequestKey() {
  const letters = Array.from({ length: 8 }, () => Math.floor(Math.random() * 36).toString(36));
  return `wd_${Date.now()}-${letters.join('')}`;
}

export type Withdrawal = ReturnType<typeof useWithdrawal>;

/** What is a fit amount is for the service to say. A retry without any edit in between is the same request. */
export function useWithdrawal(onSubmitted: () => void) {
  const [amount, setAmount] = useState('');
  const [running, run] = useAction();
  const held = useRef<{ amount: string; key: string } | null>(null);

  function changeWithdrawAmount(text: string) {
    if (text !== held.current?.amount) held.current = null;
    setAmount(text);
  }

  async function submitWithdrawal() {
    if (!amount) return;
    await run('withdraw', async (isHere) => {
      if (held.current?.amount !== amount) held.current = { amount, key: newRequestKey() };
      const ticket = beginAccountSessionRead();
      const isCurrent = () => isHere() && isAccountSessionReadCurrent(ticket);
      try {
        await applyNetbarWithdrawal(amount, held.current.key);
        if (!isCurrent()) return;
        changeWithdrawAmount('');
        showAppToast({ type: 'success', message: '提现申请已提交，请等待审核' });
        onSubmitted();
      } catch (error) {
        if (isCurrent()) tellFailure(error, '提现申请失败，请重试', OWNER_HUB);
      }
    });
  }

  return { amount, isSubmitting: running !== null, changeWithdrawAmount, submitWithdrawal };
}
