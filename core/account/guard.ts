import { createQueue } from '@/core/async';

/** Taken before work for the signed-in account starts; tells at its end whether the result still counts. */
export type AccountReadTicket = number | null;
export type AccountCommitToken = symbol;

type WithLoginToken = { loginToken?: unknown };

/**
 * Keeps the work of one account from touching the data of another. Access starts blocked, and every
 * transition raises the generation, so that no ticket from before it is ever current again.
 */
export function createAccountSessionGuard() {
  let generation = 0;
  let blocked = true;
  let activeCommit: AccountCommitToken | null = null;
  const inTurn = createQueue();
  let operations = 0;

  function move(toBlocked: boolean, commit: AccountCommitToken | null) {
    generation += 1;
    blocked = toBlocked;
    activeCommit = commit;
  }

  const isActiveAccountSessionCommit = (token?: AccountCommitToken | null) =>
    blocked && !!token && token === activeCommit;

  return {
    /** Logins and log-outs never overlap: each waits for the one before. */
    runAccountSessionOperation: <T>(work: () => Promise<T>): Promise<T> => {
      operations += 1;
      return inTurn(work).finally(() => {
        operations -= 1;
      });
    },
    isAccountSessionOperationRunning: () => operations > 0,
    blockAccountSessionAccess: () => move(true, null),
    allowAccountSessionAccess: () => move(false, null),
    isAccountSessionAccessBlocked: () => blocked,
    /** Null while no account is usable. */
    beginAccountSessionRead: (): AccountReadTicket => (blocked ? null : generation),
    isAccountSessionReadCurrent: (ticket: AccountReadTicket) => !blocked && ticket === generation,
    beginAccountSessionCommit: (): AccountCommitToken => {
      const token = Symbol('account-session-commit');
      move(true, token);
      return token;
    },
    canWriteAccountSession: (token?: AccountCommitToken | null) => !blocked || isActiveAccountSessionCommit(token),
    isActiveAccountSessionCommit,
  };
}

export type AccountSessionGuard = ReturnType<typeof createAccountSessionGuard>;

export function isSameAccountSession(a: WithLoginToken | null, b: WithLoginToken | null): boolean {
  return typeof a?.loginToken === 'string' && a.loginToken !== '' && a.loginToken === b?.loginToken;
}

export const accountSessionGuard = createAccountSessionGuard();

export const {
  runAccountSessionOperation,
  isAccountSessionOperationRunning,
  blockAccountSessionAccess,
  allowAccountSessionAccess,
  isAccountSessionAccessBlocked,
  beginAccountSessionRead,
  isAccountSessionReadCurrent,
  beginAccountSessionCommit,
  canWriteAccountSession,
  isActiveAccountSessionCommit,
} = accountSessionGuard;
