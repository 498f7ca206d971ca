import type { StorePurchase } from '@/core/platform/store-kit';

import {
  type IphoneIapPaymentEvent,
  createStorePurchases,
  readIapErrorMessage,
  recoverPendingIphonePayTransactions,
  requestIphonePayOrder,
  startIphoneIapObserver,
} from './store-purchases';

const PENDING = 'pending_iphone_pay_order_jws';
const NOW = 1_000_000;
const proof = (id: string) => `head.${id}.sign`;
const bought = (transactionId: string, transactionDate = NOW): StorePurchase => ({
  productId: 'd60',
  transactionId,
  transactionDate,
});

/** A store in which `unfinished` wait, and a service that credits everything but `uncredited`. */
function setup({ unfinished = [] as string[], uncredited = [] as string[] } = {}) {
  const kept = new Map<string, string>([['pending_iphone_pay_order', 'old']]);
  const done: string[] = [];
  const sent: string[] = [];
  const events: IphoneIapPaymentEvent['type'][] = [];
  let deliver: (purchase: StorePurchase) => void = () => {};

  const credit =
    (by: string) =>
    async ({ signedTransaction }: { signedTransaction: string }) => {
      sent.push(`${by} ${signedTransaction.split('.')[1]}`);
      return { is_processed: uncredited.some((id) => signedTransaction === proof(id)) ? 0 : 1 };
    };
  const store = {
    initConnection: jest.fn(async () => {}),
    endConnection: jest.fn(async () => {}),
    addListener: (_: string, listener: typeof deliver) => {
      deliver = listener;
      return { remove: () => (deliver = () => {}) };
    },
    fetchProducts: async () => [{ id: 'd60', type: 'in-app', displayPrice: '¥6.00' }],
    requestPurchase: jest.fn(async (): Promise<StorePurchase | StorePurchase[] | null> => null),
  };
  const purchases = createStorePurchases({
    store,
    transactions: {
      getSignedTransactionIOS: async (id) => proof(id),
      getUnfinishedTransactionsIOS: async () =>
        unfinished.map((id) => ({ transactionId: id, signedTransaction: proof(id) })),
      finishTransactionIOS: async (id) => void done.push(id),
    },
    storage: {
      get: async (key) => kept.get(key) ?? null,
      set: async (key, value) => void kept.set(key, value),
      remove: async (key) => void kept.delete(key),
    },
    calls: {
      createIphonePayOrder: async () => ({ id: 8, apple_product_id: 'd60', apple_order_token: 'token' }),
      confirmIphonePayOrder: credit('confirm'),
      restoreIphonePayTransaction: credit('restore'),
    },
  });
  purchases.subscribeIphoneIapPayment((event) => events.push(event.type));
  return {
    ...purchases,
    store,
    kept,
    done,
    sent,
    events,
    deliver: async (purchase: StorePurchase) => {
      deliver(purchase);
      await jest.runAllTimersAsync();
    },
  };
}

beforeEach(() => {
  jest.useFakeTimers({ now: NOW });
  jest.spyOn(console, 'log').mockImplementation(() => {});
});

it('credits a purchase once, however often the store delivers it, and though a screen fails', async () => {
  const shop = setup();
  jest.spyOn(console, 'error').mockImplementation(() => {});
  shop.subscribeIphoneIapPayment(() => {
    throw new Error('a screen failed');
  });
  shop.store.requestPurchase.mockResolvedValueOnce([bought('11')]);
  await shop.requestIphonePayOrder({ planId: '1' });
  await shop.deliver(bought('11'));
  expect(shop.sent).toEqual(['confirm 11']);
  expect(shop.done).toEqual(['11']);
  expect(shop.events).toEqual(['waiting', 'verifying', 'submitted', 'success']);
  expect(shop.kept.size).toBe(0);
});

it('leaves what the service has not credited unfinished in the store', async () => {
  const shop = setup({ uncredited: ['11'] });
  await shop.requestIphonePayOrder({ planId: '1' });
  await shop.deliver(bought('11'));
  expect(shop.events).toEqual(['waiting', 'verifying', 'submitted']);
  expect(shop.done).toEqual([]);
  expect([...shop.kept.keys()]).toEqual([PENDING]);

  await shop.deliver(bought('11'));
  expect(shop.sent).toEqual(['confirm 11', 'restore 11']);
});

it.each([
  ['of an earlier order is restored', bought('5', NOW - 1), ['restore 5']],
  ['without a usable id is not sent', bought('x5'), []],
])('a purchase %s', async (_, purchase, sent) => {
  const shop = setup();
  await shop.requestIphonePayOrder({ planId: '1' });
  await shop.deliver(purchase);
  expect(shop.sent).toEqual(sent);
});

it('forgets a cancelled order, and still tells the caller', async () => {
  const shop = setup();
  const cancel = Object.assign(new Error(), { code: 'E_USER_CANCELLED' });
  shop.store.requestPurchase.mockRejectedValueOnce(cancel);
  await expect(shop.requestIphonePayOrder({ planId: '1' })).rejects.toBe(cancel);
  expect(shop.events).toEqual(['waiting', 'idle']);
  expect(shop.kept.size).toBe(0);
});

it('recovers in order, once at a time, up to the first transaction not yet credited', async () => {
  const shop = setup({ unfinished: ['1', '2', '3'], uncredited: ['2'] });
  const both = [shop.recoverPendingIphonePayTransactions(), shop.recoverPendingIphonePayTransactions()];
  expect(await Promise.all(both)).toEqual([false, false]);
  expect(shop.sent).toEqual(['restore 1', 'restore 2']);
  expect(shop.done).toEqual(['1']);
  expect(shop.events.slice(-2)).toEqual(['recovery-verifying', 'recovery-pending']);
});

it('survives a stop and start in one breath', async () => {
  const shop = setup();
  const started = shop.startIphoneIapObserver();
  shop.stopIphoneIapObserver();
  await Promise.all([started, shop.startIphoneIapObserver()]);
  expect(shop.store.initConnection).toHaveBeenCalledTimes(2);
  expect(shop.store.endConnection).toHaveBeenCalledTimes(1);
  await shop.deliver(bought('4'));
  expect(shop.done).toEqual(['4']);
});

it.each([
  [
    new Error("Cannot find native module 'StorePurchaseNative'"),
    '当前安装包未接入 Apple 内购支付，请重新安装最新 iOS 包',
  ],
  [{ code: 'user-cancelled' }, '已取消支付'],
  [new Error('User cancelled the purchase flow'), '已取消支付'],
  [new Error('苹果商品不存在'), '支付失败：苹果商品不存在'],
  [null, '请重试'],
])('tells %p as a text for the user', (error, text) => {
  expect(readIapErrorMessage(error, '请重试')).toBe(text);
});

it('refuses where there is no store, before anything is ordered', async () => {
  await startIphoneIapObserver();
  await expect(requestIphonePayOrder({ planId: '1' })).rejects.toThrow('当前设备不支持 Apple 内购支付');
  await expect(recoverPendingIphonePayTransactions()).rejects.toThrow('当前安装包未接入 Apple 内购交易模块');
});
