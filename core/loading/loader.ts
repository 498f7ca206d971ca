import type { AccountReadTicket, AccountSessionGuard } from '@/core/account/guard';
import { AccountChanged, errorText } from '@/core/errors';
import { createStore } from '@/core/store';

/** What a load was started for: the first sight, a pull or retry, a silent one on focus, a further page. */
export type LoadStep = 'first' | 'refresh' | 'quiet' | 'more';

export type Load<T> =
  | { is: 'loading'; step: LoadStep }
  | { is: 'failed'; step: LoadStep; error: unknown }
  | { is: 'ready'; data: T; running?: LoadStep; failed?: { step: LoadStep; error: unknown } };

export const runningStep = (load: Load<unknown>) =>
  load.is === 'loading' ? load.step : load.is === 'ready' ? load.running : undefined;

export const lastFailure = (load: Load<unknown>) =>
  load.is === 'failed' ? load : load.is === 'ready' ? load.failed : undefined;

/** Empty unless the last load failed. */
export function failureText(load: Load<unknown>, fallback: string): string {
  const failure = lastFailure(load);
  return failure ? errorText(failure.error, fallback) : '';
}

/** Never hand the signal to a request that others share: its end would be theirs too. */
type Ask<T> = (signal: AbortSignal) => Promise<T>;
type Join<T> = (next: T, held: T) => T;

type LoadOptions<T> = {
  /** When held data goes; left out, it outlives a failure. */
  drop?: 'now' | 'if it fails';
  /** How a reply meets held data; left out, it replaces it. */
  join?: Join<T>;
};

export type LoadAccount = Pick<AccountSessionGuard, 'beginAccountSessionRead' | 'isAccountSessionReadCurrent'>;

export type Loader<T> = ReturnType<typeof createLoader<T>>;

/**
 * Loads one record or one paged list. The newest load wins: a late reply of an earlier one changes
 * nothing. With `account`, no data of one account is ever shown to another.
 */
export function createLoader<T>(account?: LoadAccount) {
  const state = createStore<Load<T>>({ is: 'loading', step: 'first' });
  let running: AbortController | null = null;
  let heldFor: AccountReadTicket = null;

  const isCurrent = (ticket: AccountReadTicket) => !account || account.isAccountSessionReadCurrent(ticket);

  function held(): { data: T } | null {
    const now = state.get();
    return now.is === 'ready' ? { data: now.data } : null;
  }

  function end() {
    running?.abort();
    running = null;
  }

  async function start(step: LoadStep, ask: Ask<T>, { drop, join }: LoadOptions<T>): Promise<boolean> {
    end();
    const own = new AbortController();
    running = own;
    const ticket = account?.beginAccountSessionRead() ?? null;
    const kept = drop !== 'now' && isCurrent(heldFor) ? held() : null;
    state.set(kept ? { is: 'ready', data: kept.data, running: step } : { is: 'loading', step });

    try {
      if (!isCurrent(ticket)) throw new AccountChanged();
      const next = await ask(own.signal);
      if (running !== own) return false;
      if (!isCurrent(ticket)) throw new AccountChanged();
      const before = held();
      heldFor = ticket;
      running = null;
      state.set({ is: 'ready', data: before && join ? join(next, before.data) : next });
      return true;
    } catch (error) {
      if (running !== own) return false;
      running = null;
      const rest = !drop && isCurrent(ticket) ? held() : null;
      const failed = { step, error: isCurrent(ticket) ? error : new AccountChanged() };
      state.set(rest ? { is: 'ready', data: rest.data, failed } : { is: 'failed', ...failed });
      return false;
    }
  }

  return {
    get: state.get,
    subscribe: state.subscribe,

    /** Always starts, and ends whatever ran. Tells whether its own reply is now on show. */
    load: (step: Exclude<LoadStep, 'more'>, ask: Ask<T>, options: LoadOptions<T> = {}) => start(step, ask, options),

    /** Asks for a further page; refused while anything runs or nothing is held. */
    more: async (ask: Ask<T>, join: Join<T>, { drop }: { drop?: 'if it fails' } = {}) => {
      if (!running && held()) await start('more', ask, { drop, join });
    },

    /** Edits held data in place, as after a like or a delete. */
    change: (edit: (data: T) => T) => {
      const now = state.get();
      if (now.is === 'ready') state.set({ ...now, data: edit(now.data) });
    },

    stop: () => {
      if (!running) return;
      end();
      const kept = held();
      state.set(kept ? { is: 'ready', data: kept.data } : { is: 'loading', step: 'first' });
    },

    get busy() {
      return running !== null;
    },
  };
}
