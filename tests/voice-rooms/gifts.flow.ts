import type { Page } from '@playwright/test';

import { PLAYER } from '../accounts.ts';
import { holdReply, loseReply, neverReply, pressTwice, watchRequests } from '../mishaps.ts';
import { acceptBoxes, press } from '../page.ts';
import { expect, test } from '../support.ts';

const FULL_STAGE = '/voice-room?id=101';
const SEND = '**/api/v2/realtime/gift/send';

const openDrawer = (page: Page) => page.getByRole('button', { name: '打开礼物面板' }).click();
const sendButton = (page: Page) => page.getByRole('button', { name: '赠送礼物' });
const choose = (page: Page, name: string) => page.getByLabel(`选择${name}`, { exact: true }).click();

/** An effect is soon over: the page looks for it in every frame, from before it is sent. */
const watchForEffect = (page: Page, { part = '', text = '' }) =>
  page.waitForFunction(([selector, wanted]) => document.querySelector(selector)?.textContent?.includes(wanted), [
    `[data-testid="gift-effect"] ${part}`,
    text,
  ] as const);

test('a gift for two is paid once and played once, for everybody in the room', async ({ visit, service }) => {
  const player = service.world.people.byMobile(PLAYER)!;
  const [page, other] = await Promise.all([
    visit({ as: PLAYER, path: FULL_STAGE }),
    visit({ as: service.world.people.named('山海').mobile, path: 'about:blank' }),
  ]);
  // Whose clock is two minutes fast.
  await other.addInitScript(() => {
    const now = Date.now.bind(Date);
    Date.now = () => now() + 120_000;
  });
  await other.goto(FULL_STAGE);
  await expect(other.getByRole('button', { name: '打开礼物面板' })).toBeVisible();
  const sent = await watchRequests(page, SEND);

  await openDrawer(page);
  await expect(page.getByText('钻石 8888')).toBeVisible();
  await expect(page.getByRole('button', { name: '请选择赠送对象' })).toBeDisabled();
  for (const name of ['星野', '柚子汽水', '礼物比心', '赠送数量10']) await choose(page, name);
  await Promise.all([watchForEffect(other, { text: '送给 星野、柚子汽水 比心 ×10' }), pressTwice(sendButton(page))]);
  // The line; until the second one is drawn, the ticker above says the same.
  await expect(other.getByText('小满不打野 送给 星野 比心 ×10').last()).toBeVisible();
  await expect(sendButton(page)).toBeHidden();
  expect([sent.length, player.money]).toEqual([1, 8688]);
  await expect(other.getByText(`${service.world.voiceRooms.find(101).heat}`, { exact: true })).toBeVisible();

  await page.getByRole('button', { name: '陪玩 星野' }).click();
  await page.getByRole('button', { name: '送礼', exact: true }).click();
  await expect(page.getByText('钻石 8688')).toBeVisible();
  await choose(page, '礼物冲天火箭');
  await sendButton(page).click();
  await expect(page.getByRole('alert').filter({ hasText: '余额不足' })).toBeVisible();
  await choose(page, '赠送数量1');
  await Promise.all([watchForEffect(other, { part: 'canvas' }), sendButton(page).click()]);
  expect(player.money).toBe(8688 - 1314);
});

test("after a lost answer the service's balance shows before another gift can go", async ({ visit }) => {
  const page = await visit({ as: PLAYER, path: FULL_STAGE });
  await openDrawer(page);
  await expect(page.getByText('钻石 8888')).toBeVisible();
  for (const name of ['星野', '礼物比心']) await choose(page, name);

  const sent = await loseReply(page, SEND);
  const balance = await holdReply(page, '**/api/User/index');
  await sendButton(page).click();
  await expect(page.getByText('钻石 --')).toBeVisible();
  await expect(sendButton(page)).toBeDisabled();

  balance.release();
  await expect(page.getByRole('alert')).toContainText('比心 ×1 可能已经送出，请核对余额后再决定是否重送');
  await press(page, '知道了');
  await expect(sendButton(page)).toBeEnabled();
  await expect(page.getByText('钻石 8878')).toBeVisible();
  expect(sent).toHaveLength(1);
});

for (const { when, hold, left } of [
  { when: 'before the service has heard of it', hold: (page: Page) => page.route(SEND, () => {}), left: 8888 },
  { when: 'before the answer', hold: (page: Page) => neverReply(page, SEND), left: 8878 },
]) {
  test(`a gift whose app ends ${when} is told of at the next start, and paid once at the most`, async ({
    visit,
    service,
  }) => {
    const player = service.world.people.byMobile(PLAYER)!;
    const page = await visit({ as: PLAYER, path: FULL_STAGE });
    acceptBoxes(page);
    await hold(page);
    await openDrawer(page);
    for (const name of ['星野', '礼物比心']) await choose(page, name);
    await Promise.all([page.waitForRequest(SEND), sendButton(page).click()]);
    await expect.poll(() => player.money).toBe(left);

    // A page that closes would let go of the request that is held.
    await page.reload();
    await expect(page.getByRole('alert')).toContainText('比心 ×1 可能已经送出');
    await press(page, '知道了', '打开礼物面板');
    await expect(page.getByText(`钻石 ${left}`)).toBeVisible();
    expect(player.money).toBe(left);
  });
}
