import { readFileSync } from 'node:fs';
import { gzipSync } from 'node:zlib';

import { expect, test } from '../support.ts';

/** One and a half times what an empty app of the same framework loads. */
const LIMIT_KB = 480;

test('the first screen needs few scripts', async ({ visit }) => {
  const page = await visit({ path: '/login' });
  await expect(page.getByRole('button', { name: '登 录' })).toBeVisible();
  const loaded = await page.evaluate(() => {
    const [painted] = performance.getEntriesByName('first-contentful-paint');
    const before = performance.getEntriesByType('resource').filter((entry) => entry.startTime < painted!.startTime);
    return before.map(({ name }) => name);
  });
  const scripts = loaded.map((url) => decodeURIComponent(new URL(url).pathname)).filter((path) => path.endsWith('.js'));
  const bytes = scripts.reduce((sum, path) => sum + gzipSync(readFileSync(`dist${path}`)).length, 0);
  console.log(`First screen: ${Math.round(bytes / 1024)} KB in ${scripts.length} scripts`);
  expect(bytes / 1024).toBeLessThan(LIMIT_KB);
  expect(scripts, 'each further one is a wait in front of an empty window').toHaveLength(3);
});

test('the next screen of an area is there before it is opened', async ({ visit }) => {
  const page = await visit({ as: '13800000001', path: '/events/list' });
  await page.waitForFunction(() =>
    performance.getEntriesByType('resource').some(({ name }) => /match-detail-\w+\.js$/.test(name)),
  );
  await page.waitForLoadState('networkidle');
  await page.route('**/*.js', (route) => route.abort());
  await page
    .getByRole('button', { name: /^查看.+赛事详情$/ })
    .first()
    .click();
  await expect(page.getByRole('tab', { name: '赛事介绍' })).toBeVisible();
});
