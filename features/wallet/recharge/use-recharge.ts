import { useFocusEffect } from 'expo-router';
import { useCallback, useEffect, useState, useSyncExternalStore } from 'react';

import { accountSessionGuard } from '@/core/account/guard';
import { asText } from '@/core/api/readers';
import { getRechargeUserIndex } from '@/core/commerce/payments';
import {
  type CataloguePlan,
  endRechargeBonus,
  getRechargeProductCatalogSnapshot,
  refreshRechargeProductCatalog,
  subscribeRechargeProductCatalog,
} from '@/core/commerce/recharge-catalogue';
import { subscribeIphoneIapPayment } from '@/core/commerce/store-purchases';
import { announceUnseenEnd, createDeeds } from '@/core/deeds';
import { Refusal } from '@/core/errors';
import { useLoader } from '@/core/loading/use-loader';
import { reminderOf } from '@/core/reminder';
import { useStore } from '@/core/store';
import { promptLoginFor } from '@/shell/access/failures';
import { warn } from '@/shell/warn';
import { showAppToast } from '@/ui/overlay/toast';
import { toastEnd, useDeeds } from '@/ui/page/use-deeds';

import { createRecharge } from './payment';
import { NO_NOTICE, noticeOfEnd, noticeOfEvent } from './recharge';
import { type PayResult, payInWechat, prepareWechatPay } from './wechat-app-pay';

const SUCCESS_MS = 1800;

async function readBalance() {
  const money = asText((await getRechargeUserIndex())?.money);
  if (!money) throw new Refusal('余额读取失败');
  return money;
}

/** Outlives its screen: whoever leaves and comes back finds the payment running, and can't begin a second one. */
const payments = createDeeds<'pay', PayResult>(toastEnd, { openReminder: reminderOf('recharge') });

const pay = createRecharge({
  payments,
  account: accountSessionGuard,
  readBalance,
  readTiers: refreshRechargeProductCatalog,
  prepare: prepareWechatPay,
  payInWechat,
  endBonus: endRechargeBonus,
  showBalance: announceUnseenEnd,
  tellLateSuccess: () => {
    announceUnseenEnd();
    showAppToast({ type: 'success', message: '充值成功' });
  },
});

export function useRecharge() {
  const [balance, loader] = useLoader<string>();
  /** A read that fails leaves the balance on show. */
  const loadBalance = useCallback(
    (warning: string) =>
      loader.load('refresh', async () => {
        try {
          return await readBalance();
        } catch (error) {
          warn(warning)(error);
          throw error;
        }
      }),
    [loader],
  );
  const readAgain = useCallback(() => {
    // A tier is doubled only once.
    refreshRechargeProductCatalog().catch(warn('充值商品目录刷新失败'));
    return loadBalance('充值页余额加载失败');
  }, [loadBalance]);
  const [running] = useDeeds({ get: loader.get, readAgain }, payments);
  const { end } = useStore(payments);
  const [storeNotice, setStoreNotice] = useState(NO_NOTICE);
  const notice = end ? noticeOfEnd(end) : storeNotice;

  // Another device may have paid since the last visit.
  useFocusEffect(useCallback(() => void readAgain(), [readAgain]));
  useEffect(() => {
    return subscribeIphoneIapPayment((event) => {
      setStoreNotice((now) => noticeOfEvent(event) ?? now);
      if (event.type === 'success') void loadBalance('充值成功后刷新余额失败');
      if (event.type === 'recovery-success') void loadBalance('上一笔充值同步后刷新余额失败');
    });
  }, [loadBalance]);

  useEffect(() => {
    if (end && end.is !== 'done') promptLoginFor(end.error);
  }, [end]);
  // What has been told once is not told to the next visit.
  useFocusEffect(useCallback(() => payments.forget, []));

  const closeSuccess = useCallback(() => {
    payments.forget();
    setStoreNotice(NO_NOTICE);
  }, []);
  useEffect(() => {
    if (!notice.isPaid) return;
    const timer = setTimeout(closeSuccess, SUCCESS_MS);
    return () => clearTimeout(timer);
  }, [notice.isPaid, closeSuccess]);

  return {
    ...notice,
    payPhase: running ? ('opening' as const) : notice.payPhase,
    balanceText: balance.is === 'ready' ? balance.data : '',
    closeSuccess,
    pay: (plan: CataloguePlan) => void pay(plan),
  };
}

/** The choice is kept by its id: the tiers of an earlier opening are on show while newer ones arrive. */
export function useTiers() {
  const snapshot = getRechargeProductCatalogSnapshot;
  const catalogue = useSyncExternalStore(subscribeRechargeProductCatalog, snapshot, snapshot);
  const [selectedId, select] = useState('');
  const selectedPlan = catalogue.plans.find(({ id }) => id === selectedId) ?? catalogue.plans[0];
  if (selectedPlan && selectedPlan.id !== selectedId) select(selectedPlan.id);

  return { ...catalogue, selectedPlan, select };
}
