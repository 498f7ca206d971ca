/*
 * Loads a venue's prize pool and carries out what the owner changes: the pause, the drafts, their
 * submission and the stock. The pool lives in one loader, which the restock writes into through
 * putStock and the other changes can have read again through readAgain. Each of those changes
 * brings an isDone test that judges by the pool as the loader holds it at that moment. Restocking
 * and the other changes share one lock, so a pause, save or submission is turned away while
 * anything is under way.
 */
import { useCallback, useEffect, useMemo } from 'react';

import { accountSessionGuard } from '@/core/account/guard';
import { asRecord, asText } from '@/core/api/readers';
import { type Deed, createDeeds } from '@/core/deeds';
import { useLoader } from '@/core/loading/use-loader';
import { platformStorage } from '@/core/platform/keyed-storage';
import { randomUuid } from '@/core/platform/random-uuid';
import { useStore } from '@/core/store';
import { promptingLogin, tellEnd, tellFailure } from '@/shell/access/failures';
import { showAppToast } from '@/ui/overlay/toast';
import { toastEnd, useDeeds } from '@/ui/page/use-deeds';

import {
  getNetbarPrizeState,
  restockNetbarPrize,
  saveNetbarPrizeDraft,
  setNetbarLotteryPaused,
  submitNetbarPrizeDraft,
} from '../api';
import type { OwnerPanelProps } from '../panel';
import type { NetbarPrizeDraft } from '../records';
import { FAILED, type NetbarPrizeState, type NetbarPrizeVersion, isSentDraft, readNetbarPrizeState } from './pool';
import { type RestockMeans, createRestock } from './restock';

const means: RestockMeans = {
  calls: { restockNetbarPrize },
  storage: platformStorage,
  account: accountSessionGuard,
  newRequestId: randomUuid,
  toast: showAppToast,
  tellFailure,
};

/** Outlive their panel: a draft that is still being saved must not be saved again by whoever comes back. */
const changes = createDeeds<'pause' | 'save' | 'submit'>(toastEnd);

/**
 * Made outside the hook, so it is the same function at each render and readAgain depends on the
 * loader alone.
 */
const askPool = promptingLogin(() => getNetbarPrizeState().then(readNetbarPrizeState));

export type PoolDesk = ReturnType<typeof usePool>;

/** The prize pool of a venue with its versions, and what its owner does with them. */
export function usePool({ venueId, accountKey }: OwnerPanelProps) {
  const [load, loader] = useLoader<NetbarPrizeState>(accountSessionGuard);
  // Must stay the same between renders: `stock` and `start` depend on it, and a new function each
  // time would build a new restock and run the effect again.
  const readAgain = useCallback(() => loader.load('refresh', askPool), [loader]);
  const [running, run] = useDeeds({ get: loader.get, readAgain }, changes);

  const stock = useMemo(() => {
    // Gets no version, so it sets the stock wherever the prize is listed: putStock(7, 12) puts 12
    // on prize 7 in each version that has it. Other prizes keep their objects.
    const putStock = (prizeId: number, left: number) =>
      loader.change((state) => ({
        ...state,
        versions: state.versions.map(({ prizes, ...version }) => ({
          ...version,
          prizes: prizes.map((prize) => (prize.id === prizeId ? { ...prize, stock: left } : prize)),
        })),
      }));
    return createRestock({ venueId, accountKey }, { putStock, readAgain }, means);
  }, [venueId, accountKey, loader, readAgain]);
  const { isBusy, failure: unreadStock } = useStore(stock.state);

  const start = useCallback(() => {
    // The two run side by side; the pool doesn't wait for the stored restock.
    void stock.restore();
    void readAgain();
  }, [stock, readAgain]);
  useEffect(() => {
    // Another venue or account makes another `stock`, so this stops the old one before the effect
    // starts the new.
    start();
    return stock.stop;
  }, [start, stock]);

  const isLocked = running !== null || isBusy;

  /** Tells of the end, and whether it was a success. */
  async function change<Result>(name: 'pause' | 'save' | 'submit', deed: Omit<Deed<Result>, 'failed'>) {
    // Gives the same false as a failure but tells the user nothing.
    if (isLocked) return false;
    const end = await run(name, { ...deed, failed: FAILED });
    tellEnd(end);
    return end?.is === 'done';
  }

  function versionsNow() {
    // While the pool isn't ready the list is empty, so the tests of a save or a submission answer
    // "not done" and don't throw.
    const now = loader.get();
    return now.is === 'ready' ? now.data.versions : [];
  }

  return {
    load,
    stock,
    running,
    isLocked,
    unreadStock,
    /** Reads the pool, and the stored restock too. */
    start,
    refresh: () => void readAgain(),

    setPaused: (paused: boolean) =>
      change('pause', {
        send: () => setNetbarLotteryPaused(paused),
        isDone: () => {
          const now = loader.get();
          return now.is === 'ready' && now.data.pool.paused === paused;
        },
        done: () => '抽奖状态已更新',
        isHarmless: true,
      }),

    save: (prizes: NetbarPrizeDraft[]) => {
      // A function, not a value, because the pool may be read again between sending and asking. It
      // finds the draft by its contents, as a new draft's id is known only from the reply.
      const saved = () => versionsNow().find((version) => isSentDraft(version, prizes));
      return change('save', {
        send: async () => asText(asRecord(await saveNetbarPrizeDraft(prizes))?.version_id),
        isDone: () => !!saved(),
        // The default applies when no id is passed, as when the draft was found in the pool
        // without a reply. The number then comes from the version that matches the prizes sent.
        done: (id = asText(saved()?.id)) => `草稿已保存，版本${id}。尚未生效，请提交平台审核。`,
      });
    },

    submit: ({ id }: NetbarPrizeVersion) =>
      change('submit', {
        send: () => submitNetbarPrizeDraft(id),
        // Any status but draft counts, so a version that has already gone from pending to active
        // is still seen as submitted. One that is no longer listed is not.
        isDone: () => versionsNow().some((version) => version.id === id && version.status !== 'draft'),
        done: () => '已提交平台审核，原生效奖池继续使用。',
      }),
  };
}
