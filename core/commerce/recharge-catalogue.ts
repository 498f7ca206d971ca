import { Platform } from 'react-native';

import { singleFlight } from '@/core/async';
import type { StoreProduct } from '@/core/platform/store-kit';
import { createStore } from '@/core/store';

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

export function createRechargeProductCatalog({ platform, loadPlans, loadStoreProducts }: Sources) {
  const state = createStore<RechargeCatalogSnapshot>({
    plans: [],
    status: 'idle',
    error: null,
    updatedAt: 0,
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
    const before = state.get();
    state.set({ ...before, status: before.plans.length ? 'refreshing' : 'loading', error: null });
    try {
      const tiers = await loadPlans();
      const plans = platform === 'ios' ? await withStorePrices(tiers) : tiers;
      state.set({ plans, status: 'ready', error: null, updatedAt: Date.now() });
      return plans;
    } catch (error) {
      state.set({ ...before, status: 'error', error });
      throw error;
    }
  });

  return {
    getSnapshot: state.get,
    subscribe: (listener: (snapshot: RechargeCatalogSnapshot) => void) => state.subscribe(() => listener(state.get())),
    refresh: async ({ force = false } = {}) => {
      const { status, plans } = state.get();
      return status === 'ready' && !force ? plans : load();
    },
  };
}

const RechargeProductCatalog = createRechargeProductCatalog({
  platform: Platform.OS,
  loadPlans: getRechargePlans,
  loadStoreProducts: fetchIphoneIapProducts,
});

export const getRechargeProductCatalogSnapshot = RechargeProductCatalog.getSnapshot;
export const subscribeRechargeProductCatalog = RechargeProductCatalog.subscribe;
export const preloadRechargeProductCatalog = () => RechargeProductCatalog.refresh();
export const refreshRechargeProductCatalog = () => RechargeProductCatalog.refresh({ force: true });
