/*
 * Keeps the one action that awaits a yes and runs it as a deed on confirmation. Once the deed has
 * ended, the choice is dropped, the owner hears of a change unless the outcome is unknown, and the
 * end is reported last.
 */
import type { Href } from 'expo-router';
import { useState } from 'react';

import type { Deed, OnShow } from '@/core/deeds';
import { tellEnd } from '@/shell/access/failures';
import { useDeeds } from '@/ui/page/use-deeds';

type Confirmation<Action> = {
  onShow: OnShow;
  deedOf: (action: Action) => Pick<Deed<unknown>, 'send' | 'isDone'>;
  doneText: string;
  loginReturn: Href;
  onChanged?: () => void;
};

/** A change to a binding: chosen, confirmed, sent once. */
export function useConfirmation<Action>({ onShow, deedOf, doneText, loginReturn, onChanged }: Confirmation<Action>) {
  const [awaiting, choose] = useState<Action | null>(null);
  const [running, run] = useDeeds(onShow);

  async function confirm() {
    if (awaiting === null) return;
    const end = await run('confirm', {
      ...deedOf(awaiting),
      done: () => doneText,
      failed: '操作结果未确定，请刷新核实',
    });
    // Without an end the choice stays, so the question remains open.
    if (!end) return;
    choose(null);
    // A refusal tells of a change too: somebody else was faster.
    if (end.is !== 'unknown') onChanged?.();
    tellEnd(end, loginReturn);
  }

  return { awaiting, choose, confirm, isBusy: running !== null };
}
