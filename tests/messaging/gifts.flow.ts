import type { Page } from '@playwright/test';

import { PLAYER } from '../accounts.ts';
import { holdReply, loseReply, pressTwice, refuse, watchRequests } from '../mishaps.ts';
import { button, leaveUnder } from '../page.ts';
import { expect, test } from '../support.ts';
import { chatWith, rowsOf, strangers } from './chat.ts';

const CATALOGUE = '**/gift/liwulist';
const PAYMENT = '**/gift/giftfouser';

const choice = (page: Page, name: string | RegExp) => page.getByRole('radio', { name, exact: true });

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
  await expect(
    page.getByText(`礼物可能已经送出，请核对余额后再决定是否重送 当前余额 ${before - 66} 钻石`),
  ).toBeVisible();
  await button(page, '知道了').click();
  expect(me.money).toBe(before - 66);

  await refuse(page, '**/chat/messages', '服务繁忙', { times: 1 });
  await send();
  await expect(page.getByText('服务繁忙')).toBeVisible();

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
  await expect(rowsOf(page).getByText("1个Let's Go")).toHaveCount(1);
  await leaveUnder(page, '送礼物');
  await expect(page.getByRole('button', { name: /^蓝鲸电竞馆.*礼物/ })).toBeVisible();
  expect(me.money).toBe(before - 3 * 66);
});
