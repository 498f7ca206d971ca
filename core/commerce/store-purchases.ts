import { type NumberOrText, isObject } from '@/core/api/envelope';
import { singleFlight } from '@/core/async';
import { createEmitter } from '@/core/emitter';
import { Refusal } from '@/core/errors';
import { type KeyedStorage, platformStorage } from '@/core/platform/keyed-storage';
import {
  type StorePurchase,
  type StoreService,
  type StorekitTransactions,
  type UnfinishedTransaction,
  createStoreConnection,
  isSignedTransaction,
  isTransactionId,
  readPurchaseDate,
  readTransactionId,
  storeService,
  storekitTransactions,
} from '@/core/platform/store-kit';

import {
  type IphonePayResult,
  confirmIphonePayOrder,
  createIphonePayOrder,
  restoreIphonePayTransaction,
} from './payments';

/** What is stored of an attempt, until its purchase is credited or cancelled. */
type IphonePayPendingOrder = {
  /** The service's order id. */
  id: NumberOrText;
  appleProductId: string;
  appleOrderToken: string;
  createdAt: number;
};

export type IphonePurchaseAttempt = IphonePayPendingOrder & {
  /** The first purchase that was taken for this attempt; "" until then. */
  requestPurchaseKey: string;
};

export type IphoneIapPaymentEvent = {
  type:
    | 'waiting'
    | 'verifying'
    | 'submitted'
    | 'success'
    | 'error'
    | 'idle'
    | 'recovering'
    | 'recovery-verifying'
    | 'recovery-pending'
    | 'recovery-success';
  order?: IphonePurchaseAttempt;
  transactionId?: string;
  /** The text for the user, with "error". */
  message?: string;
};

const serviceCalls = { createIphonePayOrder, confirmIphonePayOrder, restoreIphonePayTransaction };

type Surroundings = {
  /** Null where there is no store. */
  store: StoreService | null;
  transactions: StorekitTransactions;
  storage: KeyedStorage;
  calls: typeof serviceCalls;
};

const PENDING_ORDER_KEY = 'pending_iphone_pay_order_jws';
const OLD_PENDING_ORDER_KEY = 'pending_iphone_pay_order';

/** Stands for a purchase that has no transaction id yet. */
const NO_ID = 'pending';

const isCredited = (result: IphonePayResult) => Number(result?.is_processed) === 1;

const isPurchaseOf = (attempt: IphonePurchaseAttempt, purchase: StorePurchase, key: string) =>
  purchase.productId === attempt.appleProductId &&
  readPurchaseDate(purchase) >= attempt.createdAt &&
  [key, ''].includes(attempt.requestPurchaseKey);

const messageOf = (error: unknown) => (isObject(error) && error.message ? String(error.message) : '');

const isUserCancel = (error: unknown) =>
  (isObject(error) && /^user-cancelled$|USER_CANCELLED/i.test(String(error.code))) ||
  /cancelled? the purchase/i.test(messageOf(error));

export function readIapErrorMessage(error: unknown, fallback: string): string {
  const message = messageOf(error);
  if (/cannot find native module/i.test(message)) return '当前安装包未接入 Apple 内购支付，请重新安装最新 iOS 包';
  if (isUserCancel(error)) return '已取消支付';
  return message ? `支付失败：${message}` : fallback;
}

/** Only ids: order tokens and signed transactions never reach the log. */
const log = (event: string, ids: Record<string, unknown>) => console.log(`[iphone-iap] ${event}`, ids);

/**
 * Buys diamonds through Apple's store. A store transaction is finished only after the service has
 * credited it; until then the store keeps delivering it, in later runs too, so no payment is lost.
 */
export function createStorePurchases({ store, transactions, storage, calls }: Surroundings) {
  const connection = createStoreConnection(store, (purchase) => void handlePurchaseSuccess(purchase));
  const { on, emit } = createEmitter<{ payment: IphoneIapPaymentEvent }>();
  const handlingPurchaseKeys = new Set<string>();
  const completedPurchaseKeys = new Set<string>();
  let activePurchaseAttemptRef: IphonePurchaseAttempt | null = null;

  const raise = (event: IphoneIapPaymentEvent) => emit('payment', event);

  /** The stored order may already be that of a newer attempt. */
  async function forgetPendingOrder(attempt: IphonePurchaseAttempt | null) {
    if (!activePurchaseAttemptRef || activePurchaseAttemptRef === attempt)
      await storage.remove(PENDING_ORDER_KEY).catch(() => {});
  }

  function end(attempt: IphonePurchaseAttempt) {
    if (activePurchaseAttemptRef === attempt) activePurchaseAttemptRef = null;
  }

  async function finish(transactionId: string, attempt: IphonePurchaseAttempt | null) {
    await transactions.finishTransactionIOS(transactionId);
    completedPurchaseKeys.add(transactionId);
    await forgetPendingOrder(attempt);
  }

  /** The store may deliver a purchase several times, and recovery may meet it as well. */
  async function once<T>(key: string, work: () => Promise<T>): Promise<T | true> {
    if (completedPurchaseKeys.has(key) || handlingPurchaseKeys.has(key)) return true;
    handlingPurchaseKeys.add(key);
    return work().finally(() => handlingPurchaseKeys.delete(key));
  }

  async function readSignedTransaction(transactionId: string): Promise<string> {
    if (!transactionId) throw new Refusal('Apple 内购交易号缺失，请稍后重试');
    const signed = await transactions.getSignedTransactionIOS(transactionId);
    if (!isSignedTransaction(signed)) throw new Refusal('Apple 内购 JWS 凭证缺失或格式错误，请稍后重试');
    return signed;
  }

  async function restore(transactionId: string, signedTransaction: string): Promise<boolean> {
    raise({ type: 'recovery-verifying', transactionId });
    if (!isCredited(await calls.restoreIphonePayTransaction({ signedTransaction }))) {
      raise({ type: 'recovery-pending', transactionId });
      return false;
    }
    await finish(transactionId, null);
    log('restored transaction finished', { transactionId });
    raise({ type: 'recovery-success', transactionId });
    return true;
  }

  /** A purchase of an earlier run or order. */
  async function handleOutOfAttemptPurchase(purchase: StorePurchase, transactionId: string) {
    const { productId } = purchase;
    log('restore transaction outside current purchase attempt', { transactionId, productId });
    if (!connection.isConnected()) return;
    try {
      await restore(transactionId, await readSignedTransaction(transactionId));
    } catch (error) {
      log('restore transaction deferred', { transactionId, message: messageOf(error) });
    }
  }

  async function handleAttemptPurchase(order: IphonePurchaseAttempt, transactionId: string) {
    if (!connection.isConnected()) {
      raise({ type: 'error', message: 'Apple 内购支付模块未初始化' });
      return;
    }
    try {
      raise({ type: 'verifying', order });
      const signedTransaction = await readSignedTransaction(transactionId);
      raise({ type: 'submitted', transactionId });
      const result = await calls.confirmIphonePayOrder({ id: order.id, signedTransaction });
      if (!isCredited(result)) throw new Refusal('苹果内购验单尚未完成，交易将自动恢复');
      await finish(transactionId, order);
    } catch (error) {
      log('current transaction deferred', { transactionId, message: messageOf(error) || '苹果内购验单失败' });
      return;
    } finally {
      end(order);
    }
    log('finish transaction completed', { transactionId });
    raise({ type: 'success', order, transactionId });
  }

  function handlePurchaseSuccess(purchase: StorePurchase) {
    const transactionId = readTransactionId(purchase);
    const key = transactionId || NO_ID;
    return once(key, async () => {
      if (!activePurchaseAttemptRef || !isPurchaseOf(activePurchaseAttemptRef, purchase, key)) {
        return handleOutOfAttemptPurchase(purchase, transactionId);
      }
      activePurchaseAttemptRef.requestPurchaseKey = key;
      return handleAttemptPurchase(activePurchaseAttemptRef, transactionId);
    });
  }

  function restoreUnfinishedIphonePayTransaction({ transactionId, signedTransaction }: UnfinishedTransaction) {
    if (!isTransactionId(transactionId) || !isSignedTransaction(signedTransaction)) {
      throw new Refusal('Apple 未完成交易凭证缺失或格式错误');
    }
    return once(transactionId, () => restore(transactionId, signedTransaction));
  }

  /** True when nothing is left to recover, false when the service has yet to credit a transaction. */
  const recoverPendingIphonePayTransactions = singleFlight(async () => {
    const unfinished = await transactions.getUnfinishedTransactionsIOS();
    if (!unfinished.length) return true;
    const ids = unfinished.map(({ transactionId }) => transactionId);
    log('StoreKit unfinished transactions detected', { count: ids.length, ids });
    raise({ type: 'recovering' });

    for (const transaction of unfinished) {
      if (!(await restoreUnfinishedIphonePayTransaction(transaction))) return false;
    }
    return true;
  });

  async function fetchIphoneIapProducts(skus: string[]) {
    const service = await connection.open();
    return service.fetchProducts({ skus, type: 'in-app' });
  }

  async function purchase(attempt: IphonePurchaseAttempt, service: StoreService) {
    raise({ type: 'waiting', order: attempt });
    const answer = await service.requestPurchase({
      sku: attempt.appleProductId,
      type: 'in-app',
      appAccountToken: attempt.appleOrderToken,
    });
    const shape = Array.isArray(answer) ? `array:${answer.length}` : answer ? 'purchase' : 'empty';
    log('request purchase dispatched', { id: attempt.id, shape });
    const own = [answer ?? []].flat().find(({ productId }) => productId === attempt.appleProductId);
    if (own) await handlePurchaseSuccess(own);
  }

  async function requestIphonePayOrder({ planId }: { planId: string }): Promise<IphonePurchaseAttempt> {
    activePurchaseAttemptRef = null;
    await storage.remove(OLD_PENDING_ORDER_KEY).catch(() => {});
    const service = await connection.open();

    const order = await calls.createIphonePayOrder({ id: planId });
    const { id, apple_product_id: appleProductId, apple_order_token: appleOrderToken } = order;
    log('iphonepay order created', { planId, id, appleProductId });

    const products = await service.fetchProducts({ skus: [appleProductId], type: 'in-app' });
    const product = products.find((one) => one.id === appleProductId);
    if (!product) throw new Refusal('苹果商品不存在');
    log('apple product fetched', { id: product.id, type: product.type });

    const pending: IphonePayPendingOrder = { id, appleProductId, appleOrderToken, createdAt: Date.now() };
    const attempt = { ...pending, requestPurchaseKey: '' };
    activePurchaseAttemptRef = attempt;
    await storage.set(PENDING_ORDER_KEY, JSON.stringify(pending));
    try {
      await purchase(attempt, service);
    } catch (error) {
      if (isUserCancel(error)) {
        await forgetPendingOrder(attempt);
        end(attempt);
        raise({ type: 'idle' });
      }
      throw error;
    }
    return attempt;
  }

  return {
    recoverPendingIphonePayTransactions,
    fetchIphoneIapProducts,
    requestIphonePayOrder,

    /** Returns the function that ends the subscription. */
    subscribeIphoneIapPayment: (listener: (event: IphoneIapPaymentEvent) => void) => on('payment', listener),

    /** Does nothing where there is no store. */
    startIphoneIapObserver: async () => {
      if (!store) return;
      await connection.open();
      await recoverPendingIphonePayTransactions();
    },

    stopIphoneIapObserver: () => {
      connection.close().catch(() => {});
      handlingPurchaseKeys.clear();
      completedPurchaseKeys.clear();
      activePurchaseAttemptRef = null;
    },
  };
}

const IphoneIapObserver = createStorePurchases({
  store: storeService,
  transactions: storekitTransactions,
  storage: platformStorage,
  calls: serviceCalls,
});

export const {
  recoverPendingIphonePayTransactions,
  fetchIphoneIapProducts,
  subscribeIphoneIapPayment,
  startIphoneIapObserver,
  stopIphoneIapObserver,
  requestIphonePayOrder,
} = IphoneIapObserver;
