import type { Href } from 'expo-router';
import { useState } from 'react';

import { beginAccountSessionRead, isAccountSessionReadCurrent } from '@/core/account/guard';
import { useAction } from '@/core/use-action';
import { tellFailure } from '@/shell/access/failures';
import { showAppToast } from '@/ui/overlay/toast';

type Confirmation<Action> = {
  perform: (action: Action) => Promise<unknown>;
  doneText: string;
  loginReturn: Href;
  onDone?: () => void;
  /** After a failure too: only the service knows what has become of the binding. */
  refresh: () => void;
};

/** A change to a binding: chosen, confirmed, sent once. */
export function useConfirmation<Action>({ perform, doneText, loginReturn, onDone, refresh }: Confirmation<Action>) {
  const [awaiting, choose] = useState<Action | null>(null);
  const [running, run] = useAction();

  function confirm() {
    if (awaiting === null) return;
    void run('confirm', async (isHere) => {
      const ticket = beginAccountSessionRead();
      const isCurrent = () => isHere() && isAccountSessionReadCurrent(ticket);
      try {
        await perform(awaiting);
        if (!isCurrent()) return;
        showAppToast({ message: doneText });
        onDone?.();
      } catch (error) {
        if (!isCurrent()) return;
        tellFailure(error, '操作结果未确定，请刷新核实', loginReturn);
      }
      choose(null);
      refresh();
    });
  }

  return { awaiting, choose, confirm, isBusy: running !== null };
}
