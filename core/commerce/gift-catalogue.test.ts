import { announceAccountChange } from '@/core/account/account-change';

import {
  cacheGiftCategories,
  cacheHomeGiftCatalog,
  getCachedGiftCatalog,
  resetGiftCatalogCache,
} from './gift-catalogue';

beforeEach(resetGiftCatalogCache);

it('merges categories and bare gifts, each gift in its first place with its newest fields', () => {
  const category = {
    id: 9,
    data: [
      { id: 1, title: '玫瑰' },
      { id: 0, title: '心' },
    ],
  };
  cacheHomeGiftCatalog({ gift_svga: { data: [category] } });
  const renamed = { id: '1', title: '红玫瑰', svga: 'rose.svga' };
  cacheGiftCategories([[renamed], { id: 5, data: [] }, { svga: 'a' }, { svga: 'b' }]);
  expect(getCachedGiftCatalog()).toEqual([
    { id: '1', title: '红玫瑰', image: '', svga: 'rose.svga' },
    { id: 0, title: '心', image: '', svga: '' },
    { id: 5, title: '', image: '', svga: '', data: [] },
    { title: '', image: '', svga: 'a' },
    { title: '', image: '', svga: 'b' },
  ]);
});

it('forgets what lies in the bag of an account that has gone', () => {
  cacheGiftCategories([{ id: 7, title: '背包里的玫瑰' }]);
  announceAccountChange();
  expect(getCachedGiftCatalog()).toEqual([]);
});

it.each([undefined, 'x', [null, 3, {}], [{ name: '普通' }]])('finds no gift in %j', (value) => {
  expect(cacheGiftCategories(value)).toEqual([]);
});
