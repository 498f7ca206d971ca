import { type Page, test as base } from '@playwright/test';

import { startService } from '../service/server.ts';

export { expect } from '@playwright/test';

type Visit = { as?: string; path?: string; consent?: boolean; keep?: Record<string, string> };
type Service = Awaited<ReturnType<typeof startService>>;

/** Every test talks to a service of its own, and opens as many browsers as it has people. */
export const test = base.extend<{ savesData: boolean; service: Service; visit: (visit?: Visit) => Promise<Page> }>({
  /** Fetching all screens in the background costs a start as much again, and few flows open more than three. */
  savesData: [true, { option: true }],

  service: async ({}, use) => {
    const service = await startService({ port: 0, host: '127.0.0.1', client: 'dist' });
    await use(service);
    service.stop();
  },

  /** Opens the client in a fresh browser: by default agreed to, signed in when a phone number is named. */
  visit: async ({ browser, service, savesData }, use) => {
    const open = async ({ as, path = '/', consent = true, keep = {} }: Visit = {}) => {
      const origin = `http://127.0.0.1:${service.port}`;
      const kept = { ...(consent && { privacy_consent_v1: 'accepted' }), ...(as && session(service, as)), ...keep };
      const localStorage = Object.entries(kept).map(([name, value]) => ({ name, value }));
      const context = await browser.newContext({
        baseURL: origin,
        storageState: { cookies: [], origins: [{ origin, localStorage }] },
      });
      await context.addInitScript(watchHistorySteps);
      await context.addInitScript(noteToasts);
      await context.addInitScript(setDataSaving, savesData);
      const page = await context.newPage();
      // Told anew at each pick to hand its file dialogs over, a busy browser can miss one.
      page.on('filechooser', () => {});
      await page.goto(path);
      return page;
    };
    await use(open);
    // The browser lives on for the next test, and would keep every page running.
    await Promise.all(browser.contexts().map((context) => context.close()));
  },
});

/** Runs in the page. */
const setDataSaving = (saveData: boolean) => Object.defineProperty(navigator, 'connection', { value: { saveData } });

/** Runs in the page, for `hear`. */
function noteToasts() {
  const heard: string[] = [];
  Object.assign(window, { heard });
  const observer = new MutationObserver((changes) => {
    for (const { type, target, addedNodes } of changes) {
      for (const node of type === 'characterData' ? [target] : addedNodes) {
        const element = node instanceof Element ? node : node.parentElement;
        const toast = element?.closest('[role=alert]') ?? element?.querySelector('[role=alert]');
        if (toast) heard.push(toast.textContent);
      }
    }
  });
  observer.observe(document, { childList: true, characterData: true, subtree: true });
}

/** Runs in the page. A screen closes at once, but the browser takes the router's step in its history a moment later. */
function watchHistorySteps() {
  const go = history.go.bind(history);
  history.go = (delta = 0) => {
    // A step beyond the entries that the browser keeps never arrives.
    const arrives = navigation.currentEntry!.index + delta in navigation.entries();
    Object.assign(window, { isStepping: arrives });
    go(delta);
  };
  // The client keeps some from those who listen later.
  window.addEventListener('popstate', () => Object.assign(window, { isStepping: false }), true);
}

/** Follows a link without loading the client anew. */
export async function openInPlace(page: Page, path: string): Promise<void> {
  await page.waitForFunction((to) => {
    // The router would take the link's event for the arrival of its own step, and ignore it.
    if (Reflect.get(window, 'isStepping')) return false;
    // Before the client has drawn anything, it hears of no link.
    if (!document.body.innerText.trim()) return false;
    history.pushState(null, '', to);
    return window.dispatchEvent(new PopStateEvent('popstate'));
  }, path);
}

/** A finger pulls the page down from its top, and lifts. */
export async function pull(page: Page): Promise<void> {
  const touch = await page.context().newCDPSession(page);
  const send = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...touchPoints: { x: number; y: number }[]) =>
    touch.send('Input.dispatchTouchEvent', { type, touchPoints });
  await send('touchStart', { x: 300, y: 300 });
  for (let y = 320; y <= 440; y += 20) await send('touchMove', { x: 300, y });
  await send('touchEnd');
}

/** What the client keeps of a login. */
export function session({ world }: Service, mobile: string) {
  const person = world.people.byMobile(mobile)!;
  const { id: userId, nickname, avatar, settings } = person;
  const record = { loginToken: world.people.signIn(person), userId, nickname, avatar, openId: '' };
  return { talvo_session: JSON.stringify(record), is_qsn: String(settings.is_qsn) };
}
