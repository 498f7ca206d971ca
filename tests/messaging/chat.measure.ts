import type { Page } from '@playwright/test';

import { PLAYER } from '../accounts.ts';
import { linger, report, reportLongestTask, reportMountedRows, wheel } from '../measure.ts';
import { expect, test } from '../support.ts';
import { chatWith, longChat, placesOf, rowsOf } from './chat.ts';

/** How far any bubble in sight strays from where scrolling by `pixels` should put it. */
async function strayOf(page: Page, pixels: number, act: () => Promise<unknown>) {
  const before = await placesOf(page);
  await act();
  const after = await placesOf(page);
  const kept = Object.keys(before).filter((name) => name in after);
  expect(kept.length).toBeGreaterThan(0);
  return Math.max(...kept.map((name) => Math.abs(after[name]! - before[name]! - pixels)));
}

test('1,000 messages', async ({ visit, service }) => {
  const { me, peer } = longChat(service.world, 20);
  const page = await visit({ as: PLAYER, path: chatWith(peer) });
  await expect(page.getByText('第20条')).toBeInViewport();
  await linger(page);
  const sentAt = Date.now();
  for (let number = 21; number <= 1000; number++) service.world.chats.send(peer, me, { content: `第${number}条` });
  await expect(page.getByText('第1000条')).toBeInViewport();
  // Drawn one by one, they would hold the page for many times as long.
  report('a burst of them is over after', Date.now() - sentAt, 5000, 'ms');
  await reportMountedRows('rows mounted', rowsOf(page));
  await linger(page);

  await reportLongestTask('longest task in 60 wheel steps', page, () => wheel(page, 60, -400));
  await expect(page.getByText('第1000条')).toBeHidden();
  await reportMountedRows('rows mounted after them', rowsOf(page));
});

test('an older page of a chat', async ({ visit, service }) => {
  const page = await visit({ as: PLAYER, path: chatWith(longChat(service.world, 1000).peer) });
  await expect(page.getByText('第1000条')).toBeInViewport();
  await linger(page);
  let release: (() => Promise<void>) | undefined;
  await page.route('**/chat/history', (route) => void (release = () => route.continue()));

  async function step(pixels: number) {
    await wheel(page, 1, -pixels);
    await page.waitForTimeout(60);
  }
  const isAsked = () => release !== undefined;

  while (!isAsked()) await step(40);
  const resting = await strayOf(page, 0, async () => {
    await release!();
    await linger(page);
  });
  report('bubbles moved, resting', resting, 1, 'px');

  release = undefined;
  while (!isAsked()) await step(40);
  await release!();
  const strays = [];
  for (let count = 0; count < 15; count++) strays.push(await strayOf(page, 10, () => step(10)));
  report('bubbles moved, scrolling', Math.max(...strays), 1, 'px');
});
