import { useState } from 'react';

import { onAccountChange } from '@/core/account/account-change';
import { accountSessionGuard } from '@/core/account/guard';
import { getGiftIncomeSummary, getWithdrawConfirmPackage, submitGiftWithdraw } from '@/core/commerce/gifts';
import { getWechatApiTicket } from '@/core/commerce/payments';
import { useStore } from '@/core/store';
import { getPeipeiCenter } from '@/features/orders/api';
import { useDeeds } from '@/ui/page/use-deeds';

import { openWechatMerchantTransfer } from './merchant-transfer';
import { createGiftWithdrawController } from './withdraw-controller';
import { WITHDRAW_SOURCE, readGiftIncomeSummary } from './withdraw-rules';

const create = () =>
  createGiftWithdrawController({
    account: accountSessionGuard,
    currentSource: WITHDRAW_SOURCE.APP,
    fetchMoney: async (asked) => readGiftIncomeSummary(await getGiftIncomeSummary(asked)),
    fetchDisplayMoney: async () => (await getPeipeiCenter()).info.gift_money || undefined,
    submitWithdraw: submitGiftWithdraw,
    fetchConfirmPackage: getWithdrawConfirmPackage,
    // The browser build counts as the app too: receipts are confirmed on the page inside WeChat.
    openTransfer: (info) =>
      openWechatMerchantTransfer({ info, platform: 'android', fetchApiTicket: getWechatApiTicket }),
  });

/** The next visit shows at once what the last one saw. */
let ofAccount: ReturnType<typeof create> | null = null;
onAccountChange(() => (ofAccount = null));

export function useGiftWithdraw() {
  const [{ income, submissions, confirmingTid, ...actions }] = useState(() => (ofAccount ??= create()));
  const [running] = useDeeds({ get: income.get, readAgain: actions.refresh }, submissions);
  return { load: useStore(income), submitting: running !== null, confirmingTid: useStore(confirmingTid), ...actions };
}
