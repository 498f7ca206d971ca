import type { Locator, Page } from '@playwright/test';

import { wareNamed } from '../../service/me/shop.ts';
import { COMPANION, PLAYER } from '../accounts.ts';
import { button, scrollTo, shown, tab } from '../page.ts';
import { card } from '../square/reading.ts';
import { expect, test } from '../support.ts';
import { roomCards } from '../voice-rooms/lobby.ts';
import { expectLedgersToAddUp } from './ledger.ts';

/** Nobody of the sample wears it. */
const FRAME = wareNamed('开黑时刻');
const HIS_POST = '发个红包';

const frames = (within: Page | Locator) => within.locator(`img[src$="${FRAME.image}"]:visible`);
const entry = (page: Page, name: string) => page.getByRole('button', { name });

test('a new frame shows wherever its wearer does, until he is blocked', async ({ visit, service }) => {
  const wearer = await visit({ as: COMPANION });
  await tab(wearer, '我的').click();
  await entry(wearer, '我的装扮').click();
  await wearer.getByRole('tab', { name: '头像框' }).click();
  await entry(wearer, FRAME.title).click();
  await button(wearer, '确认购买').click();
  await entry(wearer, `${FRAME.days}天后到期`).click();
  await button(wearer, '确认使用').click();
  await expect(entry(wearer, '使用中')).toContainText(FRAME.title);
  await button(wearer, '返回').click();
  await expect(button(wearer, '编辑资料')).toBeVisible();
  await expect(frames(wearer)).toHaveCount(1);

  await tab(wearer, '广场').click();
  await scrollTo(card(wearer, HIS_POST), 500);
  const liked = wearer.waitForResponse('**/api/user/likeGoods');
  await button(card(wearer, HIS_POST), '点赞动态').click();
  await liked;

  await tab(wearer, '娱乐').click();
  await roomCards(wearer).first().click();
  await button(wearer, '聊一聊').click();
  await wearer.getByPlaceholder('聊一聊吧').fill('晚上好');
  await button(wearer, '发送消息').click();
  await expect(frames(button(wearer, '查看云川资料'))).toHaveCount(1);
  await wearer.close();

  const page = await visit({ as: PLAYER });
  await tab(page, '消息').click();
  await expect(frames(entry(page, '云川'))).toHaveCount(1);

  await tab(page, '广场').click();
  await scrollTo(card(page, HIS_POST), 500);
  // As its author, and among those who like it.
  await expect(frames(card(page, HIS_POST))).toHaveCount(2);
  await card(page, HIS_POST).getByText('云川').click();
  await expect(button(page, '拉黑用户')).toBeVisible();
  await expect(frames(page)).toHaveCount(1);

  await button(page, '拉黑用户').click();
  await button(page, '确定拉黑').click();
  await expect(page).toHaveURL('/square');
  await scrollTo(card(page, '睡前哼一小段'), 500);
  await expect(card(page, HIS_POST)).toHaveCount(0);

  await tab(page, '我的').click();
  await button(page, '打开设置').click();
  await entry(page, '黑名单').click();
  await expect(button(page, '解除 云川 的黑名单')).toBeVisible();
  expectLedgersToAddUp(service);
});

test('teen mode admits the events area only, and is left there', async ({ visit, service }) => {
  const page = await visit({ as: PLAYER });
  await tab(page, '我的').click();
  await button(page, '打开设置').click();
  await page.getByRole('switch', { name: '青少年模式' }).click();
  await page.getByPlaceholder('请设置4到6位数字密码').fill('2468');
  await page.getByPlaceholder('请再次输入密码').fill('2468');
  await button(page, '确认').click();

  async function expectEventsOnly() {
    await expect(page).toHaveURL('/events');
    await expect(shown(page, '火热进行中')).toBeVisible();
    await expect(tab(page, '广场')).toBeHidden();
  }
  await expectEventsOnly();
  // The me tab lay beneath the settings.
  await page.goBack();
  await expectEventsOnly();
  await page.reload();
  await expectEventsOnly();

  await page.getByRole('tab', { name: '我的' }).click();
  await button(page, '退出青少年模式').click();
  await page.getByPlaceholder('请输入青少年模式密码').fill('2468');
  await button(page, '确认').click();
  await expect(page).toHaveURL('/home');
  await tab(page, '我的').click();
  await button(page, '打开设置').click();
  await expect(page.getByRole('switch', { name: '青少年模式' })).not.toBeChecked();
  expectLedgersToAddUp(service);
});
