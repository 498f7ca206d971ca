import { Platform } from 'react-native';

import { onAccountChange } from '@/core/account/account-change';
import { callAsAccount } from '@/core/account/work';
import { singleFlight } from '@/core/async';
import { AccountChanged } from '@/core/errors';
import type { StoreProduct } from '@/core/platform/store-kit';
import { createStore, updaterOf } from '@/core/store';

import { type RechargePlan, getRechargePlans } from './payments';
import { fetchIphoneIapProducts } from './store-purchases';

/** With the store's own price text where the store sells the tier. */
export type CataloguePlan = RechargePlan & { displayPrice?: string };

export type RechargeCatalogSnapshot = {
  plans: CataloguePlan[];
  /** "refreshing" while older plans stay on show. */
  status: 'idle' | 'loading' | 'refreshing' | 'ready' | 'error';
  error: unknown;
  /** When the last load succeeded; 0 before the first. */
  updatedAt: number;
};

type Sources = {
  platform: string;
  loadPlans: () => Promise<RechargePlan[]>;
  loadStoreProducts: (productIds: string[]) => Promise<Pick<StoreProduct, 'id' | 'displayPrice'>[]>;
};

const NOTHING: RechargeCatalogSnapshot = { plans: [], status: 'idle', error: null, updatedAt: 0 };

export function createRechargeProductCatalog({ platform, loadPlans, loadStoreProducts }: Sources) {
  const state = createStore(NOTHING);
  const update = updaterOf(state);
  /** Tiers that this account has paid for: a list that was asked for before still promises their bonus. */
  const paid = new Set<string>();
  const withoutPaid = (plans: CataloguePlan[]) =>
    plans.map((plan) => (paid.has(plan.id) ? { ...plan, bonus: 0 } : plan));
  onAccountChange(() => {
    paid.clear();
    state.set(NOTHING);
  });

  /** Only what Apple's store sells can be bought there, at its price. */
  async function withStorePrices(plans: RechargePlan[]): Promise<CataloguePlan[]> {
    const products = await loadStoreProducts(plans.map((plan) => plan.appleProductId));
    const prices = new Map(products.map(({ id, displayPrice }) => [id, displayPrice]));
    return plans
      .filter((plan) => prices.has(plan.appleProductId))
      .map((plan) => ({ ...plan, displayPrice: prices.get(plan.appleProductId) }));
  }

  const load = singleFlight(async () => {
    update({ status: state.get().plans.length ? 'refreshing' : 'loading', error: null });
    try {
      const tiers = await loadPlans();
      const plans = withoutPaid(platform === 'ios' ? await withStorePrices(tiers) : tiers);
      update({ plans, status: 'ready', updatedAt: Date.now() });
      return plans;
    } catch (error) {
      update({ status: 'error', error });
      throw error;
    }
  });

  return {
    getSnapshot: state.get,
    subscribe: (listener: (snapshot: RechargeCatalogSnapshot) => void) => state.subscribe(() => listener(state.get())),
    refresh: async ({ force = false } = {}) => {
      const { status, plans } = state.get();
      if (status === 'ready' && !force) return plans;
      return load().catch((error: unknown) => {
        // It had been asked for the account before.
        if (error instanceof AccountChanged) return load();
        throw error;
      });
    },
    /** A tier is doubled once. Its buyer is promised nothing more, even if the next load fails. */
    endBonus: (id: string) => {
      paid.add(id);
      update({ plans: withoutPaid(state.get().plans) });
    },
  };
}

const RechargeProductCatalog = createRechargeProductCatalog({
  platform: Platform.OS,
  loadPlans: () => callAsAccount(getRechargePlans),
  loadStoreProducts: fetchIphoneIapProducts,
});

export const getRechargeProductCatalogSnapshot = RechargeProductCatalog.getSnapshot;
export const subscribeRechargeProductCatalog = RechargeProductCatalog.subscribe;
export const preloadRechargeProductCatalog = () => RechargeProductCatalog.refresh();
export const refreshRechargeProductCatalog = () => RechargeProductCatalog.refresh({ force: true });
export const endRechargeBonus = RechargeProductCatalog.endBonus;
