import { useFocusEffect } from 'expo-router';
import { useCallback, useEffect, useState, useSyncExternalStore } from 'react';

import { onAccountChange } from '@/core/account/account-change';
import { accountSessionGuard } from '@/core/account/guard';
import { asText } from '@/core/api/readers';
import { getRechargeUserIndex } from '@/core/commerce/payments';
import {
  type CataloguePlan,
  getRechargeProductCatalogSnapshot,
  refreshRechargeProductCatalog,
  subscribeRechargeProductCatalog,
} from '@/core/commerce/recharge-catalogue';
import { subscribeIphoneIapPayment } from '@/core/commerce/store-purchases';
import { type Deed, createDeeds } from '@/core/deeds';
import { Refusal } from '@/core/errors';
import { type Load, type Loader, runningStep } from '@/core/loading/loader';
import { useLoader } from '@/core/loading/use-loader';
import type { WechatAppPayParams } from '@/core/platform/wechat-native';
import { useStore } from '@/core/store';
import { promptLoginFor } from '@/shell/access/failures';
import { warn } from '@/shell/warn';
import { toastEnd, useDeeds } from '@/ui/page/use-deeds';

import { NO_NOTICE, hasGrownBy, noticeOfEnd, noticeOfEvent } from './recharge';
import { type PayResult, requestWechatAppPayOrder } from './wechat-app-pay';

const SUCCESS_MS = 1800;

/** Outlives its screen: whoever leaves and comes back finds the payment running, and can't begin a second one. */
const payments = createDeeds<'pay', PayResult>(toastEnd);
/** As the service told it last, on whichever screen; empty where it hasn't. */
let latestBalance = '';
onAccountChange(() => (latestBalance = ''));

const readBalance = (load: Load<string>) => (load.is === 'ready' ? load.data : '');

/** A read that fails, or tells no balance, leaves the one on show. */
async function loadBalance(loader: Loader<string>, step: 'first' | 'refresh', warning: string) {
  const ask = async () => {
    const money = asText((await getRechargeUserIndex())?.money);
    if (!money) throw new Refusal(warning);
    return money;
  };
  const told = (error: unknown) => {
    warn(warning)(error);
    throw error;
  };
  // A screen that was left may hear of an older one after the next screen has read its own.
  if (await loader.load(step, () => ask().catch(told))) latestBalance = readBalance(loader.get());
}

const paid: Deed<PayResult> = {
  send: async () => ({ status: 'success' }),
  done: () => '充值成功',
  failed: '',
};

/** Silence counts as a cancel, and some answers are lost: then the balance tells. */
function payFor(plan: CataloguePlan) {
  const { isAccountSessionReadCurrent, beginAccountSessionRead } = accountSessionGuard;
  const ticket = beginAccountSessionRead();
  let before = '';
  let isTold = false;
  const isCredited = () => hasGrownBy(plan, before, latestBalance);
  const takeLateSuccess = () => {
    if (!isTold && isAccountSessionReadCurrent(ticket)) void payments.run('pay', paid);
  };
  const order = requestWechatAppPayOrder({ planId: plan.id, isSeen: payments.isSeen, takeLateSuccess });
  return {
    ...order,
    send: (params: WechatAppPayParams) => {
      // A quick press comes before it has been read.
      before = latestBalance;
      return order.send(params);
    },
    isDone: isCredited,
    done: (result?: PayResult) => {
      isTold = result?.status === 'success' || isCredited();
      return isTold ? '充值成功' : '';
    },
  };
}

export function useRecharge() {
  const [balance, loader] = useLoader<string>();
  const readAgain = () => loadBalance(loader, 'refresh', '微信充值后刷新余额失败');
  const [running, run] = useDeeds({ get: loader.get, readAgain }, payments);
  const { end } = useStore(payments);
  const [storeNotice, setStoreNotice] = useState(NO_NOTICE);
  const notice = end ? noticeOfEnd(end) : storeNotice;

  useEffect(() => {
    void loadBalance(loader, 'first', '充值页余额加载失败');
    return subscribeIphoneIapPayment((event) => {
      setStoreNotice((now) => noticeOfEvent(event) ?? now);
      if (event.type === 'success') void loadBalance(loader, 'refresh', '充值成功后刷新余额失败');
      if (event.type === 'recovery-success') void loadBalance(loader, 'refresh', '上一笔充值同步后刷新余额失败');
    });
  }, [loader]);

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

  // Once WeChat has answered, the balance is read.
  const ownPhase = runningStep(balance) === 'refresh' ? 'verifying' : 'opening';
  return {
    ...notice,
    payPhase: running ? ownPhase : notice.payPhase,
    balanceText: readBalance(balance),
    closeSuccess,
    pay: (plan: CataloguePlan) => void run('pay', payFor(plan)),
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
