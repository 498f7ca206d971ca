import { useMemo } from 'react';

import { onAccountChange } from '@/core/account/account-change';
import { beginAccountSessionRead } from '@/core/account/guard';
import { getGiftIncomeSummary, getWithdrawConfirmPackage, submitGiftWithdraw } from '@/core/commerce/gifts';
import { getWechatApiTicket } from '@/core/commerce/payments';
import { useStore } from '@/core/store';
import { getPeipeiCenter } from '@/features/orders/api';

import { openWechatMerchantTransfer } from './merchant-transfer';
import { createGiftWithdrawController } from './withdraw-controller';
import { WITHDRAW_SOURCE, readGiftIncomeSummary } from './withdraw-rules';

const { getState, subscribe, forget, ...actions } = createGiftWithdrawController({
  currentSource: WITHDRAW_SOURCE.APP,
  readTicket: beginAccountSessionRead,
  fetchMoney: async (asked) => readGiftIncomeSummary(await getGiftIncomeSummary(asked)),
  fetchDisplayMoney: async () => (await getPeipeiCenter()).info.gift_money || undefined,
  submitWithdraw: submitGiftWithdraw,
  fetchConfirmPackage: getWithdrawConfirmPackage,
  // The browser build counts as the app too: receipts are confirmed on the page inside WeChat.
  openTransfer: (info) => openWechatMerchantTransfer({ info, platform: 'android', fetchApiTicket: getWechatApiTicket }),
});
onAccountChange(forget);

export function useGiftWithdraw() {
  const state = useStore({ get: getState, subscribe });
  return useMemo(() => ({ state, ...actions }), [state]);
}
