import type { Page } from '@playwright/test';

import { PLAYER } from '../accounts.ts';
import { holdReply, loseReply, loseRequest, pressTwice, refuse, watchRequests } from '../mishaps.ts';
import { button, hear, leaveUnder } from '../page.ts';
import { expect, test } from '../support.ts';
import { chatWith, rowsOf, strangers } from './chat.ts';

const CATALOGUE = '**/gift/liwulist';
const PAYMENT = '**/gift/giftfouser';
const MESSAGE = '**/chat/messages';
const PAID = '礼物已送出，消息稍后会自动送达';

const choice = (page: Page, name: string | RegExp) => page.getByRole('radio', { name, exact: true });

/** As if the app had ended: only what it keeps is there. */
async function startAnew(page: Page, path: string, look: (anew: Page) => Promise<unknown>) {
  const anew = await page.context().newPage();
  await anew.goto(path);
  await look(anew);
  await anew.close();
}

test('a gift is chosen, paid once and played', async ({ visit, service }) => {
  const { me, peer } = strangers(service.world);
  const before = me.money;
  const page = await visit({ as: PLAYER, path: chatWith(peer) });
  await refuse(page, CATALOGUE, '服务繁忙', { times: 1 });
  const loads = await watchRequests(page, CATALOGUE);
  const reopen = async () => {
    await button(page, '关闭礼物面板').last().click();
    await expect(page.getByText('送礼物')).toBeHidden();
    await button(page, '赠送礼物').click();
  };

  await button(page, '赠送礼物').click();
  await expect(page.getByText('服务繁忙')).toBeVisible();
  await expect(button(page, '赠送')).toBeDisabled();
  await reopen();
  await page.getByRole('tab', { name: '贵族' }).click();
  await expect(choice(page, /骑士之心/)).toBeChecked();
  await expect(button(page, '赠送')).toBeDisabled();
  await page.getByRole('tab', { name: '热门' }).click();
  await choice(page, /璀璨钻石/).click();
  await choice(page, 'x188').click();
  await reopen();
  await button(page, '赠送').click();
  await expect(page.getByText('97760 钻石')).toBeVisible();
  await button(page, '确定送出').click();
  await expect(page.getByText('余额不足')).toBeVisible();
  await button(page, '知道了').click();
  expect(loads).toHaveLength(2);

  await choice(page, 'x10').click();
  await button(page, '赠送').click();
  await pressTwice(button(page, '确定送出'));
  await page.waitForFunction(() => {
    const canvas = document.querySelector('canvas');
    return canvas?.width === 750 && canvas.getContext('2d')!.getImageData(375, 667, 1, 1).data[3];
  });
  await expect(rowsOf(page)).toHaveText([/10个璀璨钻石/]);
  expect(me.money).toBe(before - 5200);
});

test('whatever breaks after a payment, none is made again', async ({ visit, service }) => {
  const { me, peer } = strangers(service.world);
  service.world.chats.send(peer, me, { content: '你好' });
  const before = me.money;
  const page = await visit({ as: PLAYER, path: '/messages' });
  await page.getByRole('button', { name: /^蓝鲸电竞馆/ }).click();
  const send = async () => {
    await button(page, '赠送').click();
    await button(page, '确定送出').click();
  };

  await loseReply(page, PAYMENT, { times: 1 });
  await button(page, '赠送礼物').click();
  await choice(page, /Let's Go/).click();
  await send();
  const doubt = `礼物“1个Let's Go”可能已经送出，请核对余额后再决定是否重送 当前余额 ${before - 66} 钻石`;
  await expect(page.getByText(doubt)).toBeVisible();
  await startAnew(page, chatWith(peer), async (anew) => {
    await button(anew, '赠送礼物').click();
    await expect(anew.getByText("上次操作没有等到结果，礼物“1个Let's Go”可能已经送出")).toBeVisible();
  });
  await button(page, '知道了').click();
  expect(me.money).toBe(before - 66);

  await refuse(page, MESSAGE, '服务繁忙', { times: 1 });
  await send();
  await hear(page, '礼物已送出，但消息没有发出：服务繁忙');

  const paid = await holdReply(page, PAYMENT);
  await button(page, '赠送礼物').click();
  await send();
  await expect.poll(() => paid.requests.length).toBe(1);
  await leaveUnder(page, '送礼物');
  await page.getByRole('button', { name: /^蓝鲸电竞馆.*你好/ }).click();
  await button(page, '赠送礼物').click();
  await expect(choice(page, /Let's Go/)).toBeVisible();
  await expect(button(page, '赠送')).toBeDisabled();
  paid.release();
  await expect(button(page, '赠送')).toBeEnabled();
  // That of the gift before it may have arrived by now too.
  await expect(rowsOf(page).getByText("1个Let's Go").last()).toBeVisible();
  await leaveUnder(page, '送礼物');
  await expect(page.getByRole('button', { name: /^蓝鲸电竞馆.*礼物/ })).toBeVisible();
  expect(me.money).toBe(before - 3 * 66);
});

const profileOf = ({ id }: { id: number }) => `/home/user-profile?id=${id}`;

for (const { name, path, gift, lose } of [
  { name: 'in a chat, its message lost', path: chatWith, gift: '赠送礼物', lose: loseRequest },
  { name: 'on a profile, the answer to its message lost', path: profileOf, gift: '送礼物', lose: loseReply },
]) {
  test(`a gift that was paid ${name}, is told of as paid, and its receiver hears of it once`, async ({
    visit,
    service,
  }) => {
    const { me, peer } = strangers(service.world);
    const before = me.money;
    const page = await visit({ as: PLAYER, path: path(peer) });
    await lose(page, MESSAGE);
    await button(page, gift).click();
    await button(page, '赠送').click();
    await button(page, '确定送出').click();
    await hear(page, PAID);
    await expect(page.getByText('网络请求失败')).toHaveCount(0);

    const gifts = () => service.world.chats.between(me, peer).messages.filter(({ kind }) => kind === 'gift').length;
    await startAnew(page, '/home', () => expect.poll(gifts).toBe(1));
    await startAnew(page, chatWith(peer), (anew) => expect(rowsOf(anew)).toHaveCount(1));
    expect([gifts(), me.money]).toEqual([1, before - 1]);
  });
}

test("a stranger's gift plays only what the catalogue knows", async ({ visit, service }) => {
  const { me, peer } = strangers(service.world);
  const page = await visit({ as: PLAYER, path: chatWith(peer) });
  await expect(page.getByText('还没有聊天记录')).toBeVisible();
  const asked = await watchRequests(page, '**/huge.svga');
  const gift = { id: 999, title: '1个惊喜', image: '/pictures/gift/1.svg', svga: 'http://stranger.test/huge.svga' };
  service.world.chats.send(peer, me, { kind: 'gift', content: JSON.stringify(gift) });
  await expect(page.getByTestId('gift-effect').locator('img')).toBeVisible();
  await button(page, '播放礼物动效').click();
  await expect(page.getByTestId('gift-effect').locator('img')).toBeVisible();
  expect(asked).toEqual([]);
});

test('Back takes back the question before the sheet', async ({ visit, service }) => {
  const page = await visit({ as: PLAYER, path: chatWith(strangers(service.world).peer) });
  await button(page, '赠送礼物').click();
  await button(page, '赠送').click();
  await page.goBack();
  await expect(page.getByText('确认赠送')).toBeHidden();
  await expect(page.getByText('送礼物')).toBeVisible();
});
