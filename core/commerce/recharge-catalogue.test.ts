import { announceAccountChange } from '@/core/account/account-change';
import { AccountChanged } from '@/core/errors';

import { createRechargeProductCatalog } from './recharge-catalogue';

const plan = (id: string, bonus = 60) => ({ id, price: 6, diamonds: 60, bonus, appleProductId: `d${id}` });

function setup(platform = 'android') {
  const loadPlans = jest.fn(async () => [plan('1'), plan('2')]);
  const loadStoreProducts = jest.fn(async () => [{ id: 'd2', displayPrice: '¥6.00' }]);
  const catalogue = createRechargeProductCatalog({ platform, loadPlans, loadStoreProducts });
  const seen: unknown[] = [];
  const unsubscribe = catalogue.subscribe(({ status, plans }) => seen.push([status, plans.length]));
  return { catalogue, loadPlans, loadStoreProducts, seen, unsubscribe };
}

it('keeps the tiers on show while it refreshes and after a failure', async () => {
  const { catalogue, loadPlans, loadStoreProducts, seen, unsubscribe } = setup();
  await Promise.all([catalogue.refresh(), catalogue.refresh({ force: true })]);
  expect(loadPlans).toHaveBeenCalledTimes(1);
  expect(await catalogue.refresh()).toHaveLength(2);

  const failure = new Error('no');
  loadPlans.mockRejectedValueOnce(failure);
  await expect(catalogue.refresh({ force: true })).rejects.toBe(failure);
  expect(catalogue.getSnapshot().error).toBe(failure);
  expect(seen).toEqual([
    ['loading', 0],
    ['ready', 2],
    ['refreshing', 2],
    ['error', 2],
  ]);

  unsubscribe();
  await catalogue.refresh();
  expect(catalogue.getSnapshot().status).toBe('ready');
  expect(seen).toHaveLength(4);
  expect(loadStoreProducts).not.toHaveBeenCalled();
});

it('promises a bonus neither to whoever has had it, nor to the next account', async () => {
  const { catalogue } = setup();
  await catalogue.refresh();
  const askedBefore = catalogue.refresh({ force: true });
  catalogue.endBonus('1');
  expect(catalogue.getSnapshot().plans).toEqual([plan('1', 0), plan('2')]);
  await askedBefore;
  expect(catalogue.getSnapshot().plans).toEqual([plan('1', 0), plan('2')]);
  announceAccountChange();
  expect(catalogue.getSnapshot().plans).toEqual([]);
});

it('asks anew for whoever comes while the tiers of the account before are on their way', async () => {
  const { catalogue, loadPlans } = setup();
  loadPlans.mockRejectedValueOnce(new AccountChanged());
  await Promise.all([catalogue.refresh(), catalogue.refresh()]);
  expect(catalogue.getSnapshot().status).toBe('ready');
  expect(loadPlans).toHaveBeenCalledTimes(2);
});

it("offers on iOS what the store sells, at the store's price", async () => {
  const { catalogue } = setup('ios');
  expect(await catalogue.refresh()).toEqual([{ ...plan('2'), displayPrice: '¥6.00' }]);
});
