import { useEffect, useState, useSyncExternalStore } from 'react';

import { asText } from '@/core/api/readers';
import { getRechargeUserIndex } from '@/core/commerce/payments';
import {
  getRechargeProductCatalogSnapshot,
  refreshRechargeProductCatalog,
  subscribeRechargeProductCatalog,
} from '@/core/commerce/recharge-catalogue';
import { subscribeIphoneIapPayment } from '@/core/commerce/store-purchases';
import type { Loader } from '@/core/loading/loader';
import { useLoader } from '@/core/loading/use-loader';
import { useStore } from '@/core/store';
import { warn } from '@/shell/warn';

import { createRecharge } from './recharge';
import { requestWechatAppPayOrder } from './wechat-app-pay';

/** A read that fails, or tells no balance, leaves the one before. */
function loadBalance(loader: Loader<string>, warning: string) {
  const ask = async () => asText((await getRechargeUserIndex().catch(warn(warning)))?.money);
  void loader.load('quiet', ask, { join: (next, held) => next || held });
}

export function useRecharge() {
  const [balance, balanceLoader] = useLoader<string>();
  const [recharge] = useState(() =>
    createRecharge({ pay: requestWechatAppPayOrder, reloadBalance: (warning) => loadBalance(balanceLoader, warning) }),
  );

  useEffect(() => recharge.attend(), [recharge]);
  useEffect(() => {
    loadBalance(balanceLoader, '充值页余额加载失败');
    return subscribeIphoneIapPayment(recharge.handleStoreEvent);
  }, [balanceLoader, recharge]);

  return { ...useStore(recharge), recharge, balanceText: balance.is === 'ready' ? balance.data : '' };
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
