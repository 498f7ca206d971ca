import { readFileSync } from 'node:fs';
import { gzipSync } from 'node:zlib';

import type { Page } from '@playwright/test';

import { expect } from '../support.ts';

/** The real home tab takes its share of these; any other screen adds only its icons and its line among the routes. */
export const BUDGET = { scripts: 2, scriptsKb: 500, allKb: 700 };

const gzippedKb = (paths: string[]) =>
  paths.reduce((sum, path) => sum + gzipSync(readFileSync(`dist${path}`)).length, 0) / 1024;

/** What a page opened at the login fetches of the build: the scripts that its first paint waits for, and all in all. */
export async function loginDownloads(page: Page) {
  await expect(page.getByRole('button', { name: '登 录' })).toBeVisible();
  await page.waitForFunction(() => performance.getEntriesByName('first-contentful-paint').length);
  await page.waitForLoadState('networkidle');
  const fetched = await page.evaluate(() => {
    const [painted] = performance.getEntriesByName('first-contentful-paint');
    return performance.getEntriesByType('resource').map(({ name, startTime }) => ({
      path: decodeURIComponent(new URL(name).pathname),
      isAwaited: startTime < painted!.startTime,
    }));
  });
  const scripts = fetched.filter(({ path, isAwaited }) => isAwaited && path.endsWith('.js')).map(({ path }) => path);
  const files = new Set(fetched.map(({ path }) => path).filter((path) => /^\/(_expo|assets)\//.test(path)));
  return { scripts, scriptsKb: gzippedKb(scripts), allKb: gzippedKb(['/index.html', ...files]) };
}
