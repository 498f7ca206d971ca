/*
 * Holds one prize code at a time, looks up its record, and redeems only a record whose status is
 * valid. A scan or a key press replaces the code and clears the record, so an old record doesn't
 * stay beside a new code. The look-up and the redemption both write into one loader, and redeeming
 * takes its code from the record, not from the field. A redeemed record stays on show with its new
 * status, and that status makes a further redeem return at once.
 */
import { useState } from 'react';

import { accountSessionGuard } from '@/core/account/guard';
import { createDeeds } from '@/core/deeds';
import { lastFailure, runningStep } from '@/core/loading/loader';
import { useLoader } from '@/core/loading/use-loader';
import { normalizeNetbarManualCode } from '@/features/home-netbar/lottery-rules';
import { tellEnd, tellFailure } from '@/shell/access/failures';
import { showAppToast } from '@/ui/overlay/toast';
import { toastEnd, useDeeds } from '@/ui/page/use-deeds';

import { lookupNetbarRedemption, redeemNetbarPrize } from '../api';
import { FAILED } from './pool';
import { type NetbarRedemption, QR_CODE, TYPED_CODE, readNetbarRedemption, readRedeemed } from './redemption';

const LONGEST_CODE = 32;
const NO_CODE = { scanned: '', typed: '' };

/** With the code that was looked up: the field may hold another by the time it is redeemed. */
type Lookup = NetbarRedemption & { checkedCode: string };

/**
 * Made once for the module, so a counter that mounts again works with the same deeds as the one
 * before it.
 */
const redemptions = createDeeds<'redeem'>(toastEnd);

/** Without a reply the record tells no more than that: another counter may have handed the prize over. */
function doneText(reply?: ReturnType<typeof readRedeemed>): string {
  if (!reply) return '该奖品已核销，请核对是否已交付';
  return reply.duplicate ? '该奖品已核销，未重复操作' : '核销成功，请交付奖品';
}

/** A code is scanned or typed, looked up, and only then redeemed. */
export function useCounter(onRedeemed: () => void) {
  const [code, setCode] = useState(NO_CODE);
  const [load, loader] = useLoader<Lookup | null>(accountSessionGuard);
  const lookup = load.is === 'ready' ? load.data : null;

  const lookUp = (checkedCode: string) =>
    loader.load('refresh', async () => ({
      ...readNetbarRedemption(await lookupNetbarRedemption(checkedCode)),
      checkedCode,
    }));
  // Repeats the look-up for the code in the record, whatever the field holds by then. Without a
  // record there is nothing to repeat.
  const readAgain = async () => lookup && lookUp(lookup.checkedCode);
  const [running, run] = useDeeds({ get: loader.get, readAgain }, redemptions);
  const isChecking = runningStep(load) === 'refresh';
  const isLocked = running !== null || isChecking;

  function change(next: Partial<typeof NO_CODE>) {
    // Starting from NO_CODE leaves one of the two filled at most: typing after a scan gives an
    // empty `scanned`. That is why checkCode can take `scanned || typed` without asking which came
    // last.
    setCode({ ...NO_CODE, ...next });
    loader.change(() => null);
  }

  const lookupNow = () => {
    // Asks the loader at the moment of the call. `lookup` belongs to the render that made the
    // callbacks and would still show the old status after a redemption.
    const now = loader.get();
    return now.is === 'ready' ? now.data : null;
  };

  return {
    code,
    lookup,
    isLocked,
    isChecking,
    isRedeeming: running !== null,

    // The cut comes last, so the 32 characters are counted in the normalized text.
    type: (text: string) => change({ typed: normalizeNetbarManualCode(text).slice(0, LONGEST_CODE) }),

    receiveScannedCode: (scanned: string) => {
      if (isLocked || !QR_CODE.test(scanned)) return;
      change({ scanned });
      showAppToast({ message: '兑奖码已识别，请查验奖品后确认核销。' });
    },

    checkCode: async () => {
      if (isLocked) return;
      // Cleared before the code is tested, so a refused code doesn't leave the previous record
      // there to be redeemed.
      loader.change(() => null);
      const { scanned, typed } = code;
      // Only a typed code is tested here, as a scanned one had to match QR_CODE when it was
      // received.
      if (!scanned && !TYPED_CODE.form.test(typed)) return showAppToast({ type: 'error', message: TYPED_CODE.refusal });
      await lookUp(scanned || typed);
      const failure = lastFailure(loader.get());
      if (failure) tellFailure(failure.error, FAILED);
    },

    redeem: async () => {
      if (lookup?.status !== 'valid') return;
      const end = await run('redeem', {
        send: async () => readRedeemed(await redeemNetbarPrize(lookup.checkedCode)),
        // A record that was cleared meanwhile stays null; the reply alone doesn't make a new one.
        take: ({ redeemed_at }) => loader.change((now) => now && { ...now, status: 'redeemed', redeemed_at }),
        isDone: () => lookupNow()?.status === 'redeemed',
        done: doneText,
        failed: FAILED,
      });
      if (end?.is === 'done') onRedeemed();
      tellEnd(end);
    },
  };
}
