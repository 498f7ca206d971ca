import { requireOptionalNativeModule } from 'expo';

import { createQueue } from '@/core/async';
import { Refusal } from '@/core/errors';

export type StoreProduct = { id: string; type: string; displayPrice: string };

/** Which of the ids and dates are there depends on the version of the store. */
export type StorePurchase = {
  productId?: string;
  transactionId?: number | string;
  id?: number | string;
  transactionDate?: number | string;
  transactionDateIOS?: number | string;
  purchaseTime?: number | string;
};

type Subscription = { remove: () => void };

export type StoreService = {
  initConnection: () => Promise<void>;
  endConnection: () => Promise<void>;
  addListener: (event: 'purchaseUpdated', listener: (purchase: StorePurchase) => void) => Subscription;
  fetchProducts: (query: { skus: string[]; type: 'in-app' }) => Promise<StoreProduct[]>;
  /** Fails when the user cancels. A purchase that takes longer comes as an event. */
  requestPurchase: (order: {
    sku: string;
    type: 'in-app';
    appAccountToken: string;
  }) => Promise<StorePurchase | StorePurchase[] | null>;
};

export type UnfinishedTransaction = { transactionId: string; signedTransaction: string };

export type StorekitTransactions = {
  getSignedTransactionIOS: (transactionId: string) => Promise<string>;
  getUnfinishedTransactionsIOS: () => Promise<UnfinishedTransaction[]>;
  finishTransactionIOS: (transactionId: string) => Promise<void>;
};

/** Null wherever Apple's store is not: on Android and in a browser. */
export const storeService = requireOptionalNativeModule<StoreService>('StorePurchaseNative');

const transactionModule = requireOptionalNativeModule<StorekitTransactions>('StorekitTransactionNative');

function requireTransactionModule(): StorekitTransactions {
  if (!transactionModule) throw new Refusal('当前安装包未接入 Apple 内购交易模块，请重新安装最新 iOS 包');
  return transactionModule;
}

export const storekitTransactions: StorekitTransactions = {
  getSignedTransactionIOS: async (id) => requireTransactionModule().getSignedTransactionIOS(id),
  getUnfinishedTransactionsIOS: async () => requireTransactionModule().getUnfinishedTransactionsIOS(),
  finishTransactionIOS: async (id) => requireTransactionModule().finishTransactionIOS(id),
};

export const isTransactionId = (value: unknown) => /^\d+$/.test(String(value));

/** Three parts of base64url text: the store's signed proof of one transaction. */
export const isSignedTransaction = (value: unknown) =>
  typeof value === 'string' && /^[\w-]+\.[\w-]+\.[\w-]+$/.test(value);

/** Empty when the purchase has none that counts. */
export function readTransactionId({ transactionId, id }: StorePurchase): string {
  const value = transactionId || id;
  return isTransactionId(value) ? String(value) : '';
}

export function readPurchaseDate(purchase: StorePurchase): number {
  const dates = [purchase.transactionDate, purchase.transactionDateIOS, purchase.purchaseTime];
  return dates.map(Number).find(Boolean) ?? 0;
}

/** Opens and closes in the order asked for, so that a restart never ends its own connection. */
export function createStoreConnection(iapModule: StoreService | null, onPurchase: (purchase: StorePurchase) => void) {
  const inTurn = createQueue();
  let purchaseUpdatedSub: Subscription | null = null;

  return {
    isConnected: () => purchaseUpdatedSub !== null,

    open: () =>
      inTurn(async () => {
        if (!iapModule) throw new Refusal('当前设备不支持 Apple 内购支付');
        if (!purchaseUpdatedSub) {
          await iapModule.initConnection();
          purchaseUpdatedSub = iapModule.addListener('purchaseUpdated', onPurchase);
        }
        return iapModule;
      }),

    close: () =>
      inTurn(async () => {
        if (!purchaseUpdatedSub) return;
        purchaseUpdatedSub.remove();
        purchaseUpdatedSub = null;
        await iapModule?.endConnection();
      }),
  };
}
