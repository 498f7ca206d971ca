import type { Page } from '@playwright/test';

import { COMPANION, PLAYER } from '../accounts.ts';
import { holdReply, loseRequest, pressTwice, refuse, watchRequests } from '../mishaps.ts';
import { button, scrollTo, signIn, tab } from '../page.ts';
import { expect, openInPlace, test } from '../support.ts';

const countIn = async (place: ReturnType<typeof button>) =>
  Number((await place.getByText(/^\d+$/).allTextContents())[0] ?? 0);
const badge = (page: Page) => countIn(tab(page, '消息'));

/** The badge is the sum of what the dots of the tabs stand for. */
async function expectBadge(page: Page, count: number) {
  await expect.poll(() => badge(page)).toBe(count);
  const dots = await page.getByLabel(/^\d+条未读$/).evaluateAll((all) => all.map((dot) => parseInt(dot.ariaLabel!)));
  expect(dots.reduce((sum, dot) => sum + dot, 0)).toBe(count);
}

async function markRead(page: Page, name: string) {
  await page.getByRole('tab', { name }).click();
  await button(page, '标记当前分类已读').click();
  await expect(page.getByText(`是否将${name}内消息标记为已读？`)).toBeVisible();
  await button(page, '确认已读').click();
  await expect(page.getByText('一键已读')).toBeHidden();
}

async function write(page: Page, text: string) {
  await page.getByPlaceholder('输入新消息').fill(text);
  await page.getByRole('button', { name: '发送', exact: true }).click();
}

test('lists, counts and badge agree on both sides of a talk', async ({ visit, service }) => {
  const { people, live } = service.world;
  const hers = await visit({ as: PLAYER, path: '/messages' });
  const his = await visit({ as: COMPANION, path: '/messages' });
  for (const page of [hers, his]) {
    for (const name of ['互动', '群组', '私聊']) await markRead(page, name);
    await expectBadge(page, 0);
  }
  await expect.poll(() => [PLAYER, COMPANION].every((as) => live.isConnected(people.byMobile(as)!.id))).toBe(true);

  await pressTwice(button(hers, /^云川/));
  const sound = his.waitForRequest(/shou.*\.wav/);
  await write(hers, '今晚有空吗');
  await expect.poll(() => countIn(button(his, /^小满不打野.*今晚有空吗/))).toBe(1);
  await expectBadge(his, 1);
  await sound;

  await button(his, /^小满不打野/).click();
  await write(his, '八点以后');
  await expect(hers.getByTestId('message').getByText('八点以后')).toBeVisible();
  for (const page of [hers, his]) {
    await page.goBack();
    await expect(button(page, /八点以后/)).toBeVisible();
    await expectBadge(page, 0);
  }

  // The chat was viewed, and another tab is on show.
  await tab(hers, '首页').click();
  service.world.chats.send(people.named('云川'), people.byMobile(PLAYER)!, { content: '别迟到' });
  await expect.poll(() => badge(hers)).toBe(1);
  await tab(hers, '消息').click();
  await expectBadge(hers, 1);
  await hers.reload();
  await expect.poll(() => countIn(button(hers, /别迟到/))).toBe(1);
  await expectBadge(hers, 1);
});

test('notices are counted until their list is opened, which pages and leads on', async ({ visit }) => {
  const NOTICES = '**/getMessageList';
  const page = await visit({ as: PLAYER, path: '/messages' });
  await page.getByRole('tab', { name: '互动' }).click();
  const others = (await badge(page)) - (await countIn(button(page, /系统通知/)));

  await refuse(page, NOTICES, '服务繁忙', { times: 1 });
  await button(page, /系统通知/).click();
  await expect(page.getByText('服务繁忙')).toBeVisible();
  await button(page, '重试').click();
  await expect(button(page, /系统通知/).first()).toBeVisible();
  await page.goBack();
  await expectBadge(page, others);

  const asked = await watchRequests(page, NOTICES);
  await button(page, /系统通知/).click();
  const oldest = button(page, /欢迎来到 Talvo电竞/);
  await scrollTo(oldest, 2000);
  const pages = asked.map((request) => request.postDataJSON().page);
  expect(pages).toEqual(pages.map((_, index) => index + 1));
  await oldest.click();
  await expect(page).toHaveURL(/\/policy-detail\?id=\d+&type=msg$/);
});

test('a failed load says so, and the title asks again', async ({ visit }) => {
  const page = await visit({ as: PLAYER, path: '/home' });
  await loseRequest(page, '**/group/conversations');
  await tab(page, '消息').click();
  await expect(page.getByText('网络请求失败')).toBeVisible();
  await page.unroute('**/group/conversations');
  await button(page, '刷新消息').click();
  await expect(button(page, /^云川/)).toBeVisible();
});

test('late replies and frames of an account reach nobody who signs in after it', async ({ visit, service }) => {
  const { people, chats, smsCodes } = service.world;
  const [player, coach, venue] = [people.byMobile(PLAYER)!, people.byMobile(COMPANION)!, people.named('蓝鲸电竞馆')];
  chats.send(venue, coach, { content: '流程发你了' });
  const page = await visit({ as: PLAYER, path: '/messages' });
  await button(page, /^蓝鲸电竞馆/).click();
  await expect(page.getByTestId('message').first()).toBeVisible();
  const token = await page.evaluate(() => JSON.parse(localStorage.talvo_session).loginToken);
  const late = await holdReply(page, /conversations$|msgconut$/, { when: (asked) => asked.headers().token === token });
  await page.goBack();
  await expect.poll(() => late.requests.length).toBeGreaterThan(2);

  await openInPlace(page, '/login');
  await signIn(page, smsCodes, COMPANION);
  await tab(page, '消息').click();
  await expect.poll(() => countIn(button(page, /^蓝鲸电竞馆.*流程发你了/))).toBe(1);
  const count = await badge(page);

  late.release();
  chats.send(people.named('柚子汽水'), player, { content: '给小满的' });
  chats.send(venue, coach, { content: '收到请回复' });
  await expect.poll(() => countIn(button(page, /收到请回复/))).toBe(2);
  await expectBadge(page, count + 1);
  await expect(page.getByText('柚子汽水')).toHaveCount(0);
});

test('a guest is asked to sign in', async ({ visit }) => {
  const page = await visit({ path: '/messages' });
  await expect(page.getByText('登录后查看消息')).toBeVisible();
  await expect(button(page, '标记当前分类已读')).toBeDisabled();
  await button(page, '去登录').click();
  await expect(page).toHaveURL(/\/login$/);
});
