import { PLAYER } from '../accounts.ts';
import { tab } from '../page.ts';
import { expect, test } from '../support.ts';
import { addressesByAccount, openScreens } from './open-screens.ts';

test('every screen opens at its address', { tag: '@screens' }, async ({ visit }) => {
  test.slow();
  for (const [as, own] of addressesByAccount) {
    expect(await openScreens(await visit({ as, path: 'about:blank' }), own)).toEqual([]);
  }
});

test('one screen may have several addresses', async ({ visit }) => {
  const page = await visit({ as: PLAYER, path: '/(tabs)/home' });
  await expect(tab(page, '首页')).toHaveAttribute('aria-selected', 'true');
});
