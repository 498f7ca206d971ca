import { COMPANION, PLAYER } from '../accounts.ts';
import { changeReply, holdReply, loseReply, loseRequest, pressTwice, refuse, watchRequests } from '../mishaps.ts';
import { button, hear, signIn } from '../page.ts';
import { expect, openInPlace, test } from '../support.ts';
import { VENUE } from './home.ts';

const DRAW = '**/api/v1/netbar/lottery/draw';
const RECORDS = '**/api/v1/netbar/lottery/records?*';

test('a player checks in, draws, and copies the code of the prize', async ({ visit, service }) => {
  const { venues, lottery } = service.world;
  lottery.poolOf(venues.find(7)).prizes[0]!.chance = 10_000;
  const page = await visit({ as: COMPANION, path: VENUE });
  await page.context().grantPermissions(['clipboard-read', 'clipboard-write']);
  await expect(button(page, '立即签到')).toBeEnabled();
  await expect(button(page, /^立即抽奖/)).toBeDisabled();

  await button(page, '立即签到').click();
  await expect(button(page, '今日已签到')).toBeDisabled();
  await button(page, '查看第1天签到奖励，今天').click();
  await expect(page.getByText('+50 积分')).toBeVisible();
  await button(page, '知道了').click();
  // The focus goes back to the day, and scrolls the page there.
  await expect(button(page, '查看第1天签到奖励，今天')).toBeFocused();

  const draws = await watchRequests(page, DRAW);
  await button(page, /^立即抽奖/).click();
  await pressTwice(button(page, '确认抽奖'));
  await expect(page.getByText('恭喜中奖')).toBeVisible();
  await expect(page.getByTestId('netbar-prize-701').getByTestId('netbar-prize-highlight')).toBeAttached();
  expect(draws).toHaveLength(1);

  await button(page, '查看我的奖品').click();
  await expect(page.getByText('网费 1 小时 · 待核销')).toBeVisible();
  await expect(page.locator('svg[width="160"]')).toBeVisible();
  await button(page, '复制兑奖码').click();
  await hear(page, '兑奖码已复制');
  expect(await page.evaluate(() => navigator.clipboard.readText())).toBe(lottery.draws[0]!.manualCode);

  await button(page, '‹ 返回网吧详情').click();
  await expect(page.getByText('40', { exact: true })).toBeVisible();
});

test('a return to a café reads its lottery once, and shows a check-in that ends only then', async ({ visit }) => {
  const page = await visit({ as: COMPANION, path: VENUE });
  const checkin = await holdReply(page, '**/netbar/checkin');
  await button(page, '立即签到').click();
  await expect(button(page, '立即签到')).toHaveAttribute('aria-busy', 'true');
  await openInPlace(page, '/netbar/records');
  await expect(page.getByText('暂无抽奖记录')).toBeVisible();

  const pools = await watchRequests(page, '**/lottery/pool?*');
  const points = await changeReply(page, '**/netbar/points?*', ({ data }) => (data.today_venue_id = 0), { times: 1 });
  await page.goBack();
  await expect(button(page, '立即签到')).toBeEnabled();
  expect([pools, points].map(({ length }) => length)).toEqual([1, 1]);
  await checkin.release();
  await hear(page, '签到成功，获得50积分');
  await expect(button(page, '今日已签到')).toBeVisible();
});

test('whatever breaks, a draw is paid once and found again, by its owner alone', async ({ visit, service }) => {
  test.slow();
  const { people, venues, points, smsCodes } = service.world;
  const page = await visit({ as: PLAYER, path: VENUE });
  const retry = button(page, '重试原抽奖请求');
  async function comeAs(mobile: string) {
    await openInPlace(page, '/login');
    await signIn(page, smsCodes, mobile);
    await expect(page).toHaveURL(/\/home$/);
    await page.goto(VENUE);
  }

  await loseRequest(page, DRAW, { times: 1 });
  await button(page, /^立即抽奖/).click();
  await button(page, '确认抽奖').click();
  await expect(retry).toBeEnabled();
  await page.reload();

  await loseReply(page, DRAW, { times: 1 });
  await retry.click();
  await expect(page.getByText('网络请求失败')).toBeVisible();

  // The result comes while another screen covers the venue.
  const held = await holdReply(page, DRAW, { times: 1 });
  await retry.click();
  await expect.poll(() => held.requests.length).toBe(1);
  await openInPlace(page, '/netbar/records');
  await expect(page.getByText('全部抽奖记录')).toBeVisible();
  held.release();

  await comeAs(COMPANION);
  await expect(button(page, '立即签到')).toBeEnabled();
  await expect(retry).toBeHidden();

  await comeAs(PLAYER);
  await retry.click();
  await expect(page.getByText('上次抽奖结果', { exact: true })).toBeVisible();
  await button(page, '关闭弹框').click();
  await expect(button(page, /^立即抽奖/)).toBeEnabled();
  expect(points.balanceOf(people.byMobile(PLAYER)!, venues.find(7))).toBe(190);
});

test('records come page by page, with codes only where they can be used', async ({ visit }) => {
  const page = await visit({ as: PLAYER, path: '/netbar/records' });
  const cards = page.getByText('网吧编号 A1007 · 消耗10积分');
  const more = button(page, '加载更多记录');
  await expect(cards).toHaveCount(20);

  await refuse(page, RECORDS, '服务繁忙', { times: 1 });
  await more.click();
  await expect(page.getByRole('alert')).toContainText('服务繁忙');
  await more.click();
  await expect(cards).toHaveCount(40);
  await more.click();
  await expect(cards).toHaveCount(45);
  await expect(more).toBeHidden();
  await expect(button(page, '复制兑奖码')).toHaveCount(await page.getByText('待核销').count());

  await changeReply(page, RECORDS, ({ data }) => {
    data.items = [{ ...data.items[0], draw_no: 'CJ1', manual_code: '123456789', redemption_code: 'A'.repeat(32) }];
  });
  await button(page, '刷新').click();
  await expect(cards).toHaveCount(1);
  await expect(page.getByText('待核销')).toBeVisible();
  await expect(page.getByText(/^复制$|出示此二维码/)).toHaveCount(0);
});

test('the records offer another try, also behind the login prompt', async ({ visit }) => {
  const page = await visit({ as: PLAYER });
  await refuse(page, '**/api/v4/netbar/status', '服务繁忙');
  await page.goto('/netbar/records');
  await expect(page.getByText('服务繁忙')).toBeVisible();

  await changeReply(page, '**/api/v4/netbar/status', ({ data }) => delete data.applicant);
  await button(page, '重新加载').click();
  await expect(page.getByText('登录后查看', { exact: true })).toBeVisible();
  await expect(page.getByText('返回网吧列表')).toBeVisible();
});
