import type { Page } from '@playwright/test';

import { PLAYER, TEENAGER } from '../accounts.ts';
import { holdReply, refuse } from '../mishaps.ts';
import { button, hear, press, segment, shown, signIn, tab } from '../page.ts';
import { expect, openInPlace, test } from '../support.ts';
import { applyForRoom } from '../voice-rooms/deeds.ts';

for (const [path, beneath] of [
  ['/home', '/me'],
  ['/me', '/me'],
  ['/me/outfit', '/home'],
] as const) {
  test(`back from publishing stays in the app and keeps the draft, in a visit that began at ${path}`, async ({
    visit,
  }) => {
    const page = await visit({ as: PLAYER, path });
    if (path === '/home') await tab(page, '我的').click();
    if (path !== '/me/outfit') await shown(page, '我的装扮').click();
    await shown(page, '背包').click();
    await button(page, /^置顶卡.*去发帖/)
      .first()
      .click();
    await button(page, '去发帖').click();
    const text = page.getByPlaceholder(/说点什么/);
    await text.fill('决赛见');
    await page.goBack();
    await expect(page).toHaveURL(new RegExp(`${beneath}$`));
    await page.goForward();
    await expect(text).toHaveValue('决赛见');
  });
}

test('a guest who wants to publish comes back to where that was, with a login and without', async ({
  visit,
  service,
}) => {
  const page = await visit({ path: '/square' });
  await button(page, '发布动态').click();
  await button(page, '先逛首页').click();
  await page.goBack();
  await expect(page).toHaveURL(/square$/);

  await button(page, '发布动态').click();
  await button(page, '去登录').click();
  await signIn(page, service.world.smsCodes, PLAYER);
  await expect(page.getByPlaceholder(/说点什么/)).toBeVisible();
  await page.goBack();
  await expect(page).toHaveURL(/square$/);
});

test('a guest who signs in to read a post comes back to 广场', async ({ visit, service }) => {
  const page = await visit({ path: '/square' });
  await button(page, '查看动态详情').first().click();
  await button(page, '去登录').click();
  await signIn(page, service.world.smsCodes, PLAYER);
  await expect(page).toHaveURL(/circle\/details/);
  await button(page, '返回').click();
  await expect(tab(page, '广场')).toHaveAttribute('aria-selected', 'true');
});

test('Back closes what the client itself has laid over a page, and leaves the page as it was', async ({
  visit,
  service,
}) => {
  const { people, live } = service.world;
  const { id } = people.byMobile(PLAYER)!;
  const page = await visit({ as: PLAYER, path: '/me/edit' });
  const name = page.getByLabel('昵称');
  await expect(name).toHaveValue(/./);
  await name.fill('写到一半');
  await expect.poll(() => live.isConnected(id)).toBe(true);
  live.tell([id], 'system.notification.created', { notification_id: 1, legacy_type: 'order' });
  const notice = page.getByRole('dialog', { name: '提示' });
  await expect(notice).toBeVisible();
  await page.goBack();
  await expect(notice).toBeHidden();
  await expect(name).toHaveValue('写到一半');

  await refuse(page, '**/api/**', '登录已过期');
  await button(page, '保存').click();
  const prompt = page.getByRole('dialog', { name: '登录后查看' });
  await expect(prompt).toBeVisible();
  await page.goBack();
  await expect(prompt).toBeHidden();
  await expect(name).toHaveValue('写到一半');
});

test('a page that could not be read for want of a login says so once the prompt is closed', async ({ visit }) => {
  const page = await visit({ as: PLAYER, path: 'about:blank' });
  await refuse(page, '**/api/**', '登录已过期');
  const prompt = page.getByRole('dialog', { name: '登录后查看' });
  for (const [path, retry] of [
    ['/me/netbar', '重试'],
    ['/me/checkin', '重新加载'],
    ['/me/edit', '重新加载'],
  ] as const) {
    await page.goto(path);
    await expect(prompt).toBeVisible();
    await page.goBack();
    await button(page, retry).click();
    await expect(prompt).toBeVisible();
  }
});

test('a login that lapses while a page is open is asked for, whichever page that is', async ({ visit, service }) => {
  const { people } = service.world;
  const page = await visit({ as: PLAYER, path: '/home/my-order' });
  const status = segment(page, '进行中');
  await status.waitFor();
  people.remove(people.byMobile(PLAYER)!);
  await status.click();
  await expect(page.getByRole('dialog', { name: '登录后查看' })).toBeVisible();
  await page.goBack();
  await expect(button(page, '重新加载')).toBeVisible();
});

test('a guest who was refused a page closes the prompt by Back, and stays', async ({ visit }) => {
  const page = await visit({ path: '/home' });
  await expect(tab(page, '首页')).toBeVisible();
  // The prompt opens while that page is still being left.
  await openInPlace(page, '/mall/cart');
  const prompt = page.getByRole('dialog', { name: '登录后查看' });
  await expect(prompt).toBeVisible();
  await page.goBack();
  await expect(prompt).toBeHidden();
  await expect(tab(page, '首页')).toBeVisible();
});

test('a teenager reads what a signup asks for, and stays there when a team is barred', async ({ visit }) => {
  const page = await visit({ as: TEENAGER, path: '/events/my' });
  await page.getByText('进入', { exact: true }).click();
  await expect(page.getByText('青少年模式下仅开放赛事中心')).toBeVisible();
  await expect(page).toHaveURL(/\/events\/my$/);

  await page.goto('/events/personal-signup?tournamentId=339&categoryId=3391');
  await page.getByText('《用户协议》').click();
  await expect(page.locator('iframe')).toBeVisible();
  await page.goBack();
  await expect(page).toHaveURL(/personal-signup/);
});

for (const { beneath, begin, call, reading, news } of [
  {
    beneath: '/me/voice-room',
    begin: (page: Page) => press(page, '创建语聊房').then(() => applyForRoom(page)),
    call: '**/room/create',
    reading: '**/room/manage',
    news: (page: Page) => shown(page, '房间审核中'),
  },
  {
    beneath: '/messages/group-discover',
    begin: (page: Page) => press(page, /群号 6002/, '申请加入'),
    call: '**/group/join',
    reading: '**/group/discover',
    news: (page: Page) => button(page, /群号 6002 *审核中/),
  },
]) {
  test(`what ends after Back shows in ${beneath}, even while that is read`, async ({ visit }) => {
    const page = await visit({ as: PLAYER, path: '/me' });
    await openInPlace(page, beneath);
    const arrives = Promise.withResolvers<void>();
    await page.route(call, (route) => arrives.promise.then(() => route.continue()));
    await Promise.all([page.waitForRequest(call), begin(page)]);
    const stale = await holdReply(page, reading, { times: 1 });
    await page.goBack();
    await expect.poll(() => stale.requests.length).toBe(1);
    await expect(news(page)).toBeHidden();
    arrives.resolve();
    await hear(page, '，等待');
    await stale.release();
    await expect(news(page)).toBeVisible();
  });
}
