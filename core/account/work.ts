import type { NumberOrText } from '@/core/api/envelope';
import { AccountChanged, LoginRequired } from '@/core/errors';

import { type AccountSessionGuard, accountSessionGuard } from './guard';
import { type SessionRecord, readSession } from './session';

type Account = Pick<AccountSessionGuard, 'beginAccountSessionRead' | 'isAccountSessionReadCurrent'> & {
  readSession: () => Promise<SessionRecord | null>;
};

type Terms = {
  /** The one user it may be done for; left out, that is whoever is signed in. */
  userId?: NumberOrText | null;
  /** Said where it can't begin, if an area has words of its own. */
  refusal?: string;
};

/** Whom a piece of work is done for, from its first step to its last. */
export type AccountWork = {
  token: string;
  userId: NumberOrText;
  /** False once that account has gone: nothing more is sent for it, and nothing told to the next. */
  isSameAccount: () => boolean;
  /** The same as a refusal, for the way between two steps. */
  ensureSameAccount: (refusal?: string) => void;
};

export function createAccountWork(account: Account) {
  /** Begins work of several steps. Each sends this `token`: the stored one may be the next account's by then. */
  async function beginAccountWork({ userId, refusal }: Terms = {}): Promise<AccountWork> {
    const ticket = account.beginAccountSessionRead();
    const session = await account.readSession();
    const isSameAccount = () => account.isAccountSessionReadCurrent(ticket);
    if (!session?.loginToken || !isSameAccount()) throw new LoginRequired(refusal);
    if (userId !== null && userId !== undefined && String(userId) !== String(session.userId)) {
      throw new AccountChanged(refusal ?? '登录账号已变化，请重新进入');
    }
    return {
      token: session.loginToken,
      userId: session.userId,
      isSameAccount,
      ensureSameAccount: (words) => {
        if (!isSameAccount()) throw new AccountChanged(words);
      },
    };
  }

  /** One call, sent only for whoever is signed in, and answered only to them. */
  async function callAsAccount<T>(call: (token: string) => Promise<T>, terms?: Terms): Promise<T> {
    const { token, ensureSameAccount } = await beginAccountWork(terms);
    const reply = await call(token);
    ensureSameAccount();
    return reply;
  }

  return { beginAccountWork, callAsAccount };
}

export const { beginAccountWork, callAsAccount } = createAccountWork({ ...accountSessionGuard, readSession });
