import { readFileSync } from 'node:fs';
import { gzipSync } from 'node:zlib';

import type { Page } from '@playwright/test';

import { expect } from '../support.ts';

/** The real home tab takes its share of these; any other screen adds only its icons and its line among the routes. */
export const BUDGET = { scripts: 2, scriptsKb: 500, allKb: 700 };

const gzippedKb = (paths: string[]) =>
  paths.reduce((sum, path) => sum + gzipSync(readFileSync(`dist${path}`)).length, 0) / 1024;

/** What a page that was opened at the login has fetched of the build. */
export async function loginDownloads(page: Page) {
  await expect(page.getByRole('button', { name: '登 录' })).toBeVisible();
  await page.waitForLoadState('networkidle');
  const addresses = await page.evaluate(() => performance.getEntriesByType('resource').map(({ name }) => name));
  const paths = new Set(addresses.map((address) => decodeURIComponent(new URL(address).pathname)));
  const files = [...paths].filter((path) => /^\/(_expo|assets)\//.test(path));
  const scripts = files.filter((path) => path.endsWith('.js'));
  return { scripts, scriptsKb: gzippedKb(scripts), allKb: gzippedKb(['/index.html', ...files]) };
}
