// What goes wrong between a player, the client and the service. `page.unroute(url)` ends a mishap of the network.
import type { Locator, Page, Request, Route } from '@playwright/test';

import { draw } from './page.ts';

type Url = Parameters<Page['route']>[0];

/** Which of the requests to an address are meant: all, unless `when` picks some or `times` ends it. */
type Only = { when?: (request: Request) => boolean; times?: number };

export const queryOf = (request: Request) => Object.fromEntries(new URL(request.url()).searchParams);

/** Resolves with the list of the requests that were caught, which grows as they come. */
async function intercept(page: Page, url: Url, only: Only, handle: (route: Route) => Promise<unknown>) {
  const { when = () => true, times = Infinity } = only;
  const caught: Request[] = [];
  await page.route(url, async (route) => {
    if (caught.length >= times || !when(route.request())) return route.fallback();
    caught.push(route.request());
    await handle(route);
  });
  return caught;
}

/**
 * Nothing, if the test has ended and taken its service with it. Not for an upload: the browser doesn't
 * hand over the file, so the service would get the form without it.
 */
const askService = (route: Route) => route.fetch().catch(() => null);

const isUpload = (request: Request) => request.headers()['content-type']?.startsWith('multipart/');

/** Only listens: what did the client send, and how often? Set it last: the latest mishap is asked first. */
export const watchRequests = (page: Page, url: Url, only: Only = {}) =>
  intercept(page, url, only, (route) => route.fallback());

/** The request never arrives. */
export const loseRequest = (page: Page, url: Url, only: Only = {}) =>
  intercept(page, url, only, (route) => route.abort());

/** The service does what was asked, and the connection breaks before its answer. */
export const loseReply = (page: Page, url: Url, only: Only = {}) =>
  intercept(page, url, only, async (route) => {
    await askService(route);
    await route.abort();
  });

/** The service does what was asked, and nothing ever comes back. */
export const neverReply = (page: Page, url: Url, only: Only = {}) => intercept(page, url, only, askService);

/**
 * The service answers at once, but the client hears it only after `release()`, which ends when the page has drawn what
 * it makes of it; later replies pass. An upload waits before it reaches the service, and so keeps its file.
 */
export async function holdReply(page: Page, url: Url, only: Only = {}) {
  const { promise: released, resolve: open } = Promise.withResolvers<void>();
  const held: Promise<unknown>[] = [];
  async function pass(route: Route) {
    if (isUpload(route.request())) return released.then(() => route.continue());
    const response = await askService(route);
    await released;
    if (response) await route.fulfill({ response });
  }
  const requests = await intercept(page, url, only, (route) => {
    const passing = pass(route);
    held.push(passing);
    return passing;
  });
  async function release() {
    open();
    await Promise.allSettled(held);
    // The page may have gone meanwhile.
    await draw(page).catch(() => {});
  }
  return { requests, release };
}

/** `change` edits the service's own reply, envelope and all, in place. */
export const changeReply = (page: Page, url: Url, change: (reply: any, request: Request) => unknown, only: Only = {}) =>
  intercept(page, url, only, async (route) => {
    const response = await askService(route);
    const reply = await response?.json().catch(() => null);
    if (!response || !reply) return route.abort();
    change(reply, route.request());
    await route.fulfill({ response, json: reply });
  });

/** A refusal in the service's form, without the service having done anything. */
export const refuse = (page: Page, url: Url, msg: string, { code = 0, ...only }: Only & { code?: number } = {}) =>
  intercept(page, url, only, (route) => route.fulfill({ json: { code, msg, data: null } }));

/** Two presses with nothing drawn between them: a busy flag in drawn state stops a double click, but not this. */
export async function pressTwice(first: Locator, second = first): Promise<void> {
  await first.click({ trial: true });
  await first.evaluate(
    (one: HTMLElement, other) => {
      one.click();
      (other as HTMLElement).click();
    },
    await second.elementHandle(),
  );
}
