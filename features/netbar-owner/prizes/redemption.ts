import { asFlag, asNumber, asRecord, asText, recordOf } from '@/core/api/readers';
import { Refusal } from '@/core/errors';
import { createStore } from '@/core/store';
import type * as api from '@/features/home-netbar/api';
import { NETBAR_CREDENTIAL_V2_ENABLED } from '@/features/home-netbar/api';
import { normalizeNetbarManualCode } from '@/features/home-netbar/lottery-rules';

import { FAILED, type Operations } from './operations';

const QR_CODE = /^[a-f0-9]{32}$/;

/** What may be typed: the player's ten digits only once the service takes them. */
export const TYPED_CODE = NETBAR_CREDENTIAL_V2_ENABLED
  ? ({
      form: /^\d{10}$/,
      keyboard: 'number-pad',
      placeholder: '输入10位数字兑奖码',
      refusal: '请输入10位数字兑奖码，或扫描兑奖二维码',
    } as const)
  : ({ form: QR_CODE, keyboard: 'default', placeholder: '扫描二维码后查验', refusal: '请扫描兑奖二维码' } as const);

/** Empty for what is no redemption code. */
export function parseNetbarRedemptionQr(text: unknown): string {
  const code = typeof text === 'string' ? text.trim().toLowerCase() : '';
  return QR_CODE.test(code) ? code : '';
}

const readRedemption = recordOf({
  status: asText,
  prize: recordOf({ name: asText, content: asText }),
  draw_no: asText,
  expires_at: asNumber,
  redeemed_at: asNumber,
});
export type NetbarRedemption = ReturnType<typeof readRedemption>;

const readRedeemed = recordOf({ redeemed_at: asNumber, duplicate: asFlag });

export type RedemptionMeans = { calls: Pick<typeof api, 'lookupNetbarRedemption' | 'redeemNetbarPrize'> };

type RedemptionState = {
  scannedCode: string;
  typedCode: string;
  lookup: (NetbarRedemption & { checkedCode: string }) | null;
};

const BLANK: RedemptionState = { scannedCode: '', typedCode: '', lookup: null };

export type Redemption = ReturnType<typeof createRedemption>;

/** The counter: a code is scanned or typed, looked up, and only then redeemed. */
export function createRedemption(operations: Operations, { calls }: RedemptionMeans) {
  const state = createStore(BLANK);
  /** Rises with each redemption, so that a list of records on show is read again. */
  const refreshVersion = createStore(0);

  const showLookup = (lookup: RedemptionState['lookup']) => state.set({ ...state.get(), lookup });

  return {
    state,
    refreshVersion,
    reset: () => state.set(BLANK),
    dropLookup: () => showLookup(null),
    type: (text: string) => state.set({ ...BLANK, typedCode: normalizeNetbarManualCode(text) }),

    receiveScannedCode: (code: string) => {
      if (operations.isBusy || !QR_CODE.test(code)) return;
      state.set({ ...BLANK, scannedCode: code });
      operations.errorLine.set('');
      operations.confirm('兑奖码已识别，请查验奖品后确认核销。');
    },

    checkCode: async () => {
      showLookup(null);
      const { scannedCode, typedCode } = state.get();
      if (!scannedCode && !TYPED_CODE.form.test(typedCode)) return operations.complain(TYPED_CODE.refusal);
      const checkedCode = scannedCode || typedCode;
      await operations.run(async (isCurrent) => {
        const found = await calls.lookupNetbarRedemption(checkedCode);
        // A blank card would read as a code that can't be redeemed.
        if (!asRecord(found)) throw new Refusal(FAILED);
        if (isCurrent()) showLookup({ ...readRedemption(found), checkedCode });
      });
    },

    redeem: async () => {
      const { lookup } = state.get();
      if (lookup?.status !== 'valid') return;
      await operations.run(async (isCurrent) => {
        const { redeemed_at, duplicate } = readRedeemed(await calls.redeemNetbarPrize(lookup.checkedCode));
        if (!isCurrent()) return;
        if (state.get().lookup) showLookup({ ...lookup, status: 'redeemed', redeemed_at });
        refreshVersion.set(refreshVersion.get() + 1);
        operations.confirm(duplicate ? '该奖品已核销，未重复操作' : '核销成功，请交付奖品');
      });
    },
  };
}
