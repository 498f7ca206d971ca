import { globSync } from 'node:fs';

import type { Page } from '@playwright/test';

import { expect, openInPlace, test } from '../support.ts';

const screens = globSync('app/**/*.tsx')
  .filter((file) => !/_layout|\+not-found/.test(file))
  .map((file) => file.replace(/^app|\/index\.tsx$|\.tsx$|\/\([^/]+\)/g, '').replace(/\[\w+\]/g, '9') || '/');

/** React leaves the window empty for 300 ms before it shows a screen that had to be loaded; nobody looks here. */
const showAtOnce = (page: Page) =>
  page.addInitScript(() => {
    const later = window.setTimeout as (run: TimerHandler, ms?: number, ...rest: unknown[]) => number;
    Object.assign(window, {
      setTimeout: (run: TimerHandler, ms = 0, ...rest: unknown[]) => later(run, ms <= 300 ? 0 : ms, ...rest),
    });
  });

test('every screen opens at its address', async ({ visit }) => {
  test.slow();
  expect(screens).toHaveLength(94);
  const page = await visit({ as: '13800000001' });
  await showAtOnce(page);
  await page.goto('/home');
  const errors: string[] = [];
  page.on('pageerror', (error) => errors.push(`${page.url()}: ${error.message}`));
  for (const path of screens) {
    await openInPlace(page, path);
    await page.waitForFunction(() => document.getElementById('root')!.innerText);
  }
  expect(errors).toEqual([]);
});

test('one screen may have several addresses', async ({ visit }) => {
  const page = await visit({ as: '13800000001', path: '/(tabs)/home' });
  await expect(page.getByRole('tab', { name: '首页' })).toHaveAttribute('aria-selected', 'true');
});
