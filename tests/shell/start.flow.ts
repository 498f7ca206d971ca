import type { Page, Route } from '@playwright/test';

import { COMPANION, PLAYER, TEENAGER } from '../accounts.ts';
import { button, signIn, tab } from '../page.ts';
import { expect, openInPlace, test } from '../support.ts';

/** What the page asks of the service from now on. */
function calls(page: Page): string[] {
  const paths: string[] = [];
  page.on('request', (request) => {
    const { pathname } = new URL(request.url());
    if (pathname.startsWith('/api/')) paths.push(pathname);
  });
  return paths;
}

test('a first start asks for consent, signs in and shows the home tab', async ({ visit, service }) => {
  const page = await visit({ consent: false });
  await page.getByRole('button', { name: '同意并使用' }).click();
  // What an open keyboard leaves of a phone.
  await page.setViewportSize({ width: 390, height: 300 });
  await expect(page.getByRole('button', { name: '登 录' })).toBeInViewport({ ratio: 1 });
  await signIn(page, service.world.smsCodes, PLAYER);
  await expect(tab(page, '首页')).toHaveAttribute('aria-selected', 'true');
  await page.reload();
  await expect(tab(page, '首页')).toBeVisible();
});

test('nothing is loaded before the user agrees, and the link then opens with its parameters', async ({ visit }) => {
  const page = await visit({ consent: false, path: '/policy-detail?id=27&type=pages' });
  await expect(page.locator('iframe')).toBeVisible();
  await expect(page.getByRole('button', { name: '同意并使用' })).toBeHidden();
  const asked = calls(page);
  await page.goto('/events/detail?tournamentId=5');
  await expect(page.getByRole('button', { name: '同意并使用' })).toBeVisible();
  await page.waitForTimeout(300);
  expect(asked).toEqual([]);

  await page.getByRole('link', { name: '《隐私政策》' }).dblclick();
  await expect(page).toHaveURL(/policy-detail/);
  await page.goBack();
  await page.getByRole('button', { name: '同意并使用' }).click();
  await expect(page.getByText('登录后查看')).toBeVisible();
  await page.getByRole('button', { name: '去登录' }).click();
  await expect(page).toHaveURL(/returnUrl=%2Fevents%2Fdetail%3FtournamentId%3D5/);
});

test('a browser that does not agree may look around', async ({ visit }) => {
  const page = await visit({ consent: false, path: '/mall/cart' });
  await page.getByRole('button', { name: '不同意并退出' }).click();
  await expect(tab(page, '首页')).toBeVisible();
  await expect(page.getByText('登录后查看')).toBeHidden();
  await page.reload();
  await expect(page.getByRole('button', { name: '同意并使用' })).toBeVisible();
});

test('a login is the consent that the start was refused', async ({ visit, service }) => {
  const { people, live, smsCodes } = service.world;
  const page = await visit({ consent: false });
  await page.getByRole('button', { name: '不同意并退出' }).click();
  await openInPlace(page, '/login');
  await signIn(page, smsCodes, PLAYER);
  await expect.poll(() => live.isConnected(people.byMobile(PLAYER)!.id)).toBe(true);
});

for (const service of ['slow', 'dead'] as const) {
  test(`a signed-in start needs no quick service (${service})`, async ({ visit }) => {
    const page = await visit({ as: PLAYER, path: '/policy-detail?id=27&type=pages' });
    await page.route('**/api/**', async (route) => {
      if (service === 'dead') return route.abort();
      await new Promise((done) => setTimeout(done, 3000));
      await route.continue().catch(() => {});
    });
    const seen: string[] = [];
    page.on('framenavigated', (frame) => seen.push(new URL(frame.url()).pathname));
    await page.goto('/');
    await expect(tab(page, '首页')).toBeVisible();
    expect(seen).not.toContain('/login');
  });
}

/** How the client's own code fails to come. */
const missingCode: Record<string, (route: Route) => Promise<void>> = {
  'a broken line': (route) => route.abort(),
  'another release': (route) => route.fulfill({ status: 404 }),
  'a dead line': async () => {},
};
for (const [cause, handle] of Object.entries(missingCode)) {
  test(`a start without its code says so, and can be tried again (${cause})`, async ({ visit }) => {
    const page = await visit();
    await page.route('**/entry-*.js', handle);
    await page.clock.install();
    await page.goto('/login', { waitUntil: 'commit' });
    await expect(async () => {
      await page.clock.fastForward(10_000);
      await expect(page.getByText('页面出错了')).toBeVisible({ timeout: 500 });
    }).toPass();
    await page.unroute('**/entry-*.js');
    await button(page, '重新加载').click();
    await expect(button(page, '登 录')).toBeVisible();
  });
}

test('a picture that a broken line kept away comes when the line is back', async ({ visit }) => {
  const page = await visit({ path: '/policy-detail?id=27&type=pages' });
  await expect(page.locator('iframe')).toBeVisible();
  await page.context().setOffline(true);
  const lost = page.waitForEvent('requestfailed', (request) => request.url().includes('login-hero'));
  await openInPlace(page, '/login');
  await lost;
  await page.context().setOffline(false);
  const hero = page.locator('img[src*="login-hero"]');
  await expect.poll(() => hero.evaluate((picture: HTMLImageElement) => picture.naturalWidth)).toBeGreaterThan(0);
});

test('a tab whose code a broken line kept away can be loaded when the line is back', async ({ visit }) => {
  const page = await visit({ as: PLAYER, path: '/home' });
  await expect(tab(page, '广场')).toBeVisible();
  await page.context().setOffline(true);
  await tab(page, '广场').click();
  await button(page, '重新加载').click();
  await expect(page.getByText('网络请求失败').last()).toBeVisible();
  await page.context().setOffline(false);
  await button(page, '重新加载').click();
  await expect(page.getByText('热门话题')).toBeVisible();
});

test('teen mode keeps to the events area', async ({ visit }) => {
  const page = await visit({ as: TEENAGER });
  await expect(page).toHaveURL(/\/events$/);
  await page.addInitScript(() => {
    const look = () => document.querySelector('[href="/me"]') && console.log('the tabs showed');
    new MutationObserver(look).observe(document, { childList: true, subtree: true });
  });
  const said: string[] = [];
  page.on('console', (message) => said.push(message.text()));
  await page.goto('/me');
  await expect(page).toHaveURL(/\/events$/);
  expect(said).not.toContain('the tabs showed');
  await page.goto('/events/detail?tournamentId=5');
  await page.waitForTimeout(500);
  await expect(page).toHaveURL(/\/events\/detail/);
});

test('a guest is asked to sign in and comes back to the link', async ({ visit, service }) => {
  const page = await visit({ path: 'about:blank' });
  // A busy page takes its steps in the history late.
  await page.addInitScript(() => {
    const go = history.go.bind(history);
    history.go = (delta) => void setTimeout(() => go(delta), 150);
    addEventListener('popstate', () => Object.assign(window, { hasStepped: true }), true);
  });
  await page.goto('/netbar/A1007?from=share');
  await expect(tab(page, '首页')).toBeVisible();
  await page.getByRole('button', { name: '去登录' }).click();
  await signIn(page, service.world.smsCodes, PLAYER);
  await page.waitForFunction(() => 'hasStepped' in window);
  await expect(page).toHaveURL(/\/netbar\/A1007\?from=share$/);
  await page.goBack();
  await expect(tab(page, '首页')).toBeVisible();
});

test('a login as somebody else leaves no screen of the earlier account', async ({ visit, service }) => {
  const page = await visit({ as: PLAYER, path: '/home' });
  const secondTab = await page.context().newPage();
  await secondTab.goto('/home');
  for (const each of [page, secondTab]) {
    await tab(each, '首页').evaluate((element) => element.setAttribute('data-earlier', ''));
  }
  await openInPlace(page, '/login');
  await signIn(page, service.world.smsCodes, COMPANION);
  for (const each of [page, secondTab]) {
    await expect(each.locator('[data-earlier]')).toHaveCount(0);
    await expect(tab(each, '首页')).toBeVisible();
  }
});

test('back from a linked screen reaches the tabs, by way of where it belongs', async ({ visit }) => {
  const page = await visit({ as: PLAYER, path: '/mall/cart' });
  await page.getByRole('button', { name: '返回' }).click();
  await expect(page).toHaveURL('/mall');
  await page.getByRole('button', { name: '返回' }).click();
  await expect(tab(page, '首页')).toHaveAttribute('aria-selected', 'true');
});

test('an address without a screen of its own leads on, a guest too', async ({ visit }) => {
  const page = await visit({ path: '/login/test-account' });
  await expect(page).toHaveURL(/\/login$/);
  await page.goto('/no/such/place');
  await expect(tab(page, '首页')).toBeVisible();
  await expect(page).toHaveURL(/\/home$/);
  await expect(page.getByText('登录后查看')).toBeHidden();
});
