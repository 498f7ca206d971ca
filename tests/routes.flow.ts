import { globSync } from 'node:fs';

import { expect, openInPlace, test } from './support.ts';

const screens = globSync('app/**/*.tsx')
  .filter((file) => !/_layout|\+not-found/.test(file))
  .map((file) => file.replace(/^app|\/index\.tsx$|\.tsx$|\/\([^/]+\)/g, '').replace(/\[\w+\]/g, '9') || '/');

test('every screen opens at its address', async ({ visit }) => {
  test.slow();
  expect(screens).toHaveLength(94);
  const page = await visit({ as: '13800000001', path: '/home' });
  const errors: string[] = [];
  page.on('pageerror', (error) => errors.push(`${page.url()}: ${error.message}`));
  for (const path of screens) {
    await openInPlace(page, path);
    await expect.poll(() => page.locator('#root').innerText(), { intervals: [20] }).not.toBe('');
  }
  expect(errors).toEqual([]);
});

test('one screen may have several addresses', async ({ visit }) => {
  const page = await visit({ as: '13800000001', path: '/(tabs)/home' });
  await expect(page.getByRole('tab', { name: '首页' })).toHaveAttribute('aria-selected', 'true');
});
