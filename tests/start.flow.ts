import type { Page } from '@playwright/test';

import { expect, openInPlace, test } from './support.ts';

const PLAYER = '13800000001';
const OTHER = '13800000002';
const TEENAGER = '13800000004';

/** What the page asks of the service from now on. */
function calls(page: Page): string[] {
  const paths: string[] = [];
  page.on('request', (request) => {
    const { pathname } = new URL(request.url());
    if (pathname.startsWith('/api/')) paths.push(pathname);
  });
  return paths;
}

const tab = (page: Page, name: string) => page.getByRole('tab', { name });

async function signIn(page: Page, smsCodes: Map<string, string>, mobile: string) {
  await page.getByPlaceholder('请输入手机号').fill(mobile);
  await page.getByRole('button', { name: '获取验证码' }).click();
  await expect.poll(() => smsCodes.get(mobile)).toBeTruthy();
  await page.getByPlaceholder('请输入验证码').fill(smsCodes.get(mobile)!);
  await page.getByRole('checkbox').click();
  await page.getByRole('button', { name: '登 录' }).click();
}

test('a first start asks for consent, signs in and shows the home tab', async ({ visit, service }) => {
  const page = await visit({ consent: false });
  await page.getByRole('button', { name: '同意并使用' }).click();
  await signIn(page, service.world.smsCodes, PLAYER);
  await expect(tab(page, '首页')).toHaveAttribute('aria-selected', 'true');
  await page.reload();
  await expect(tab(page, '首页')).toBeVisible();
});

test('nothing is loaded before the user agrees, and the link then opens with its parameters', async ({ visit }) => {
  const page = await visit({ consent: false, path: '/policy-detail?id=27&type=pages' });
  await expect(page.getByRole('button', { name: '同意并使用' })).toBeHidden();
  const asked = calls(page);
  await page.goto('/events/detail?tournamentId=5');
  await expect(page.getByRole('button', { name: '同意并使用' })).toBeVisible();
  await page.waitForTimeout(300);
  expect(asked).toEqual([]);

  await page.getByRole('link', { name: '《隐私政策》' }).click();
  await expect(page).toHaveURL(/policy-detail/);
  await page.goBack();
  await page.getByRole('button', { name: '同意并使用' }).click();
  await expect(page.getByText('登录后查看')).toBeVisible();
  await page.getByRole('button', { name: '去登录' }).click();
  await expect(page).toHaveURL(/returnUrl=%2Fevents%2Fdetail%3FtournamentId%3D5/);
});

test('a browser that does not agree may look around', async ({ visit }) => {
  const page = await visit({ consent: false });
  await page.getByRole('button', { name: '不同意并退出' }).click();
  await expect(tab(page, '首页')).toBeVisible();
  await page.reload();
  await expect(page.getByRole('button', { name: '同意并使用' })).toBeVisible();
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

test('teen mode keeps to the events area', async ({ visit }) => {
  const page = await visit({ as: TEENAGER });
  await expect(page).toHaveURL(/\/events$/);
  await page.goto('/me');
  await expect(page).toHaveURL(/\/events$/);
  await page.goto('/events/detail?tournamentId=5');
  await page.waitForTimeout(500);
  await expect(page).toHaveURL(/\/events\/detail/);
});

test('a guest is asked to sign in and comes back to the link', async ({ visit, service }) => {
  const page = await visit({ path: '/netbar/A1007?from=share' });
  await expect(tab(page, '首页')).toBeVisible();
  await page.getByRole('button', { name: '去登录' }).click();
  await signIn(page, service.world.smsCodes, PLAYER);
  await expect(page).toHaveURL(/\/netbar\/A1007\?from=share$/);
  await page.goBack();
  await expect(tab(page, '首页')).toBeVisible();
});

test('a login as somebody else leaves no screen of the earlier account', async ({ visit, service }) => {
  const page = await visit({ as: PLAYER, path: '/home' });
  await tab(page, '首页').evaluate((element) => element.setAttribute('data-earlier', ''));
  await openInPlace(page, '/login');
  await signIn(page, service.world.smsCodes, OTHER);
  await expect(tab(page, '首页')).toBeVisible();
  await expect(page.locator('[data-earlier]')).toHaveCount(0);
});

test('back from a linked screen reaches the tabs, an unknown address leads home', async ({ visit }) => {
  const page = await visit({ as: PLAYER, path: '/mall/cart' });
  await page.getByRole('button', { name: '返回' }).click();
  await expect(tab(page, '首页')).toHaveAttribute('aria-selected', 'true');
  await page.goto('/no/such/place');
  await expect(page).toHaveURL(/\/home$/);
});
