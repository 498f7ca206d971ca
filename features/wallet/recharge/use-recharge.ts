import { useEffect, useState, useSyncExternalStore } from 'react';

import { asText } from '@/core/api/readers';
import { getRechargeUserIndex } from '@/core/commerce/payments';
import {
  getRechargeProductCatalogSnapshot,
  refreshRechargeProductCatalog,
  subscribeRechargeProductCatalog,
} from '@/core/commerce/recharge-catalogue';
import { subscribeIphoneIapPayment } from '@/core/commerce/store-purchases';
import { createDeeds } from '@/core/deeds';
import { Refusal } from '@/core/errors';
import type { Loader } from '@/core/loading/loader';
import { useLoader } from '@/core/loading/use-loader';
import { useStore } from '@/core/store';
import { warn } from '@/shell/warn';
import { toastEnd, useDeeds } from '@/ui/page/use-deeds';

import { createRecharge } from './recharge';
import { type PayResult, payInWechatApp } from './wechat-app-pay';

/** Outlives its screen: whoever leaves and comes back finds the payment running, and can't begin a second one. */
const payments = createDeeds<'pay', PayResult>(toastEnd);

/** A read that fails, or tells no balance, leaves the one before. */
function loadBalance(loader: Loader<string>, warning: string) {
  const ask = async () => {
    const money = asText((await getRechargeUserIndex())?.money);
    if (!money) throw new Refusal(warning);
    return money;
  };
  const told = (error: unknown) => {
    warn(warning)(error);
    throw error;
  };
  return loader.load('quiet', () => ask().catch(told));
}

export function useRecharge() {
  const [balance, balanceLoader] = useLoader<string>();
  const [recharge] = useState(() => createRecharge((warning) => void loadBalance(balanceLoader, warning)));
  const [paying, pay] = useDeeds(
    { get: balanceLoader.get, readAgain: () => loadBalance(balanceLoader, '微信充值后刷新余额失败') },
    payments,
  );
  const { end } = useStore(payments);

  useEffect(() => recharge.attend(), [recharge]);
  useEffect(() => {
    if (!end) return;
    recharge.takeEnd(end);
    payments.forget();
  }, [end, recharge]);
  useEffect(() => {
    void loadBalance(balanceLoader, '充值页余额加载失败');
    return subscribeIphoneIapPayment(recharge.handleStoreEvent);
  }, [balanceLoader, recharge]);

  const state = useStore(recharge);
  return {
    ...state,
    payPhase: paying ? 'opening' : state.payPhase,
    recharge,
    pay: (planId: string) => void pay('pay', payInWechatApp(planId, payments.isSeen)),
    balanceText: balance.is === 'ready' ? balance.data : '',
  };
}

/** The choice is kept by its id: the tiers of an earlier opening are on show while newer ones arrive. */
export function useTiers() {
  const snapshot = getRechargeProductCatalogSnapshot;
  const catalogue = useSyncExternalStore(subscribeRechargeProductCatalog, snapshot, snapshot);
  const [selectedId, select] = useState('');
  const selectedPlan = catalogue.plans.find(({ id }) => id === selectedId) ?? catalogue.plans[0];
  if (selectedPlan && selectedPlan.id !== selectedId) select(selectedPlan.id);

  useEffect(() => {
    refreshRechargeProductCatalog().catch(warn('充值商品目录刷新失败'));
  }, []);

  return { ...catalogue, selectedPlan, select };
}
