import { errorText } from '@/core/errors';
import type { LoadAccount } from '@/core/loading/loader';
import { createStore } from '@/core/store';
import { isLoginRequiredError } from '@/shell/access/login-required';

export const FAILED = '操作失败，请重试';

export type OperationMeans = {
  account: LoadAccount;
  toast: (toast: { message: string; type: 'success' | 'error' }) => void;
  askForLogin: () => void;
};

/** Asked after every wait: once the panel has gone or the account has changed, nothing more may happen. */
export type Guard = () => boolean;

export type Operations = ReturnType<typeof createOperations>;

/** What an owner sets going in the prize panel, one thing at a time, and how its end is told. */
export function createOperations({ account, toast, askForLogin }: OperationMeans) {
  /** Disables the controls. It outlasts an operation that went stale. */
  const isLocked = createStore(false);
  const errorLine = createStore('');
  let isBusy = false;
  let generation = 0;

  const confirm = (message: string) => toast({ message, type: 'success' });
  const complain = (message: string) => toast({ message, type: 'error' });

  function guard(): Guard {
    const own = generation;
    const ticket = account.beginAccountSessionRead();
    return () => own === generation && account.isAccountSessionReadCurrent(ticket);
  }

  function report(error: unknown, tell: (text: string) => void, fallback = FAILED) {
    if (!isLoginRequiredError(error)) return tell(errorText(error, fallback));
    errorLine.set('');
    askForLogin();
  }

  return {
    isLocked,
    errorLine,
    confirm,
    complain,
    guard,

    run: async (operation: (isCurrent: Guard) => Promise<void>, fallback?: string) => {
      if (isBusy) return;
      isBusy = true;
      isLocked.set(true);
      errorLine.set('');
      const isCurrent = guard();
      try {
        await operation(isCurrent);
      } catch (error) {
        if (isCurrent()) report(error, complain, fallback);
      }
      isBusy = false;
      if (isCurrent()) isLocked.set(false);
    },

    /** For what the panel reads by itself: it locks nothing, and its failure stays on show. */
    read: async (reading: (isCurrent: Guard) => Promise<void>) => {
      const isCurrent = guard();
      try {
        await reading(isCurrent);
      } catch (error) {
        if (isCurrent()) report(error, errorLine.set);
      }
    },

    /** Makes all that is on its way stale. */
    stop: () => {
      generation += 1;
    },

    get isBusy() {
      return isBusy;
    },
  };
}
