import type { Locator } from '@playwright/test';

import { loseReply, loseRequest, pressTwice, watchRequests } from '../mishaps.ts';
import { expect } from '../support.ts';

/** Presses twice while the request is lost, and twice while its reply is. Gives the bodies of what was sent. */
export async function pressOverBrokenLine(url: string, first: Locator, retry = first) {
  const page = first.page();
  await loseReply(page, url, { times: 1 });
  await loseRequest(page, url, { times: 1 });
  const sent = await watchRequests(page, url);
  for (const target of [first, retry]) {
    const broken = page.waitForEvent('requestfailed', (request) => sent.includes(request));
    await pressTwice(target);
    await broken;
    await expect(retry).toBeEnabled();
  }
  return () => sent.map((request) => request.postDataJSON());
}
