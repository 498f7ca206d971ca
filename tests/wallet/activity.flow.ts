import type { Page } from '@playwright/test';

import { PLAYER } from '../accounts.ts';
import { loseReply, loseRequest, neverReply, pressTwice, watchRequests } from '../mishaps.ts';
import { button } from '../page.ts';
import { expect, test } from '../support.ts';

const CHECKIN = /PlatformActivity\/checkin$/;
const DRAW = /PlatformActivity\/lotteryDraw/;
const RESULT = /PlatformActivity\/lotteryResult/;
const WON_COUPON = '幸运报名券 ×1（抵 40 钻石）';

const heading = (page: Page, name: string) => page.getByRole('heading', { name, exact: true });
const skipSpins = (page: Page) => page.emulateMedia({ reducedMotion: 'reduce' });

test('a player whose clock is a day ahead checks in, spins until the draws are used up, and follows a coupon won', async ({
  visit,
}) => {
  const page = await visit({ as: PLAYER, path: 'about:blank' });
  await page.clock.setSystemTime(Date.now() + 86_400_000);
  await page.goto('/me/checkin');
  const sent = await watchRequests(page, /PlatformActivity/, { when: (request) => request.method() === 'POST' });
  await expect(page.getByText('本轮已签到 2/7 天')).toBeVisible();
  await pressTwice(button(page, '立即签到'));
  await expect(heading(page, '签到成功')).toBeVisible();
  await expect(page.getByText('三日连签报名券 ×1')).toBeVisible();
  await button(page, '去抽奖').click();

  await pressTwice(button(page, '抽奖 1 次'));
  await expect(page.getByText(WON_COUPON)).toBeVisible();
  const angle = await page.getByTestId('lottery-wheel-rotating').evaluate(({ style }) => style.transform);
  expect(angle, 'five turns, and the first of eight sectors under the pointer').toBe('rotate(2137.5deg)');

  await skipSpins(page);
  await pressTwice(button(page, '继续抽奖'));
  await expect(page.getByText('获得的次数仅限今日使用')).toBeVisible();
  await button(page, '继续抽奖').click();
  await button(page, '再试一次').click();
  await expect(page.getByText('礼物 ×9，已发放至背包')).toBeVisible();
  await button(page, '知道了').click();
  await expect(button(page, '抽奖次数不足')).toBeDisabled();
  expect(sent, 'one check-in and four draws').toHaveLength(5);

  await button(page, '我的优惠券').click();
  await button(page, '去报名：幸运报名券').click();
  await expect(page).toHaveURL('/events/list');
});

for (const [what, cut, arrives] of [
  ['never arrives', loseRequest, false],
  ['loses its answer', loseReply, true],
  ['is never answered', neverReply, true],
] as const) {
  test(`a request that ${what} costs no second check-in or draw, and no prize`, async ({ visit, service }) => {
    const { people, checkins, wheel, coupons } = service.world;
    const player = people.byMobile(PLAYER)!;
    const couponsBefore = coupons.of(player).length;
    const page = await visit({ as: PLAYER, path: '/me/checkin' });
    await page.clock.install();
    await skipSpins(page);

    /** The time is put forward only once the service has done its part: the time-out would cut the request short. */
    async function pressAndCut(name: string, url: RegExp, doubt: string, isBooked = () => arrives) {
      const caught = await cut(page, url, { times: 1 });
      await button(page, name).click();
      await expect.poll(() => [caught.length, isBooked()]).toEqual([1, arrives]);
      if (cut === neverReply) await page.clock.fastForward(15_000);
      await expect(heading(page, doubt)).toBeVisible();
      await page.reload();
    }

    await pressAndCut('立即签到', CHECKIN, '签到结果待确认', () => checkins.today(player) !== undefined);
    if (!arrives) await button(page, '立即签到').click();
    await expect(page.getByText('本轮已签到 3/7 天')).toBeVisible();

    await page.goto('/me/lottery');
    await pressAndCut('抽奖 1 次', DRAW, '抽奖结果待确认', () => wheel.drawsOf(player).length > 0);
    await pressAndCut('确认上次结果', RESULT, '抽奖结果待确认');

    // Seeing the prize is not enough: it is offered again until it has been closed.
    await button(page, '确认上次结果').click();
    await expect(page.getByText(WON_COUPON)).toBeVisible();
    await page.reload();
    await button(page, '确认上次结果').click();
    await expect(page.getByText(WON_COUPON)).toBeVisible();
    await button(page, '知道了').click();
    await expect(button(page, '抽奖 1 次')).toBeEnabled();

    expect(checkins.today(player)).toMatchObject({ total: 27, drawsLeft: 2 });
    expect([wheel.drawsOf(player).length, coupons.of(player).length]).toEqual([1, couponsBefore + 2]);
  });
}
