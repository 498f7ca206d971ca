import { report } from '../measure.ts';
import { test } from '../support.ts';
import { BUDGET, loginDownloads } from './first-screen.ts';

test('the first screen', async ({ visit }) => {
  const { scripts, scriptsKb, allKb } = await loginDownloads(await visit({ path: '/login' }));
  report('number of scripts', scripts.length, BUDGET.scripts);
  report('scripts, gzipped', scriptsKb, BUDGET.scriptsKb, 'KB');
  report('all downloads, gzipped', allKb, BUDGET.allKb, 'KB');
});
