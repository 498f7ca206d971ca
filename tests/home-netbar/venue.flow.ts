import { COMPANION, PLAYER } from '../accounts.ts';
import { changeReply, holdReply, loseReply, loseRequest, pressTwice, queryOf, watchRequests } from '../mishaps.ts';
import { button, segment } from '../page.ts';
import { expect, openInPlace, test } from '../support.ts';
import { VENUE } from './home.ts';

test('a companion applies, is accepted, and the venue lists them', async ({ visit, service }) => {
  const page = await visit({ as: COMPANION, path: '/netbar/A1002' });
  await segment(page, '电竞师').click();
  await expect(page.getByText('暂无已绑定电竞师')).toBeVisible();
  const applications = await watchRequests(page, '**/player/apply');
  await button(page, '申请绑定').click();
  await pressTwice(button(page, '确认申请'));
  await expect(page.getByText('等待网吧负责人审核。')).toBeVisible();
  expect(applications).toHaveLength(1);
  // The list has come again too, and won't take the next press with it.
  await expect(page.getByText('暂无已绑定电竞师')).toBeVisible();

  service.world.clock.advance(20);
  await button(page, '刷新电竞师列表').click();
  await button(page, /云川/).click();
  await expect(page).toHaveURL('/home/user-profile?id=10002&netbar_id=2');
  await page.goBack();
  await expect(segment(page, '抽奖')).toHaveAttribute('aria-selected', 'true');

  await segment(page, '电竞师').click();
  await button(page, '解除绑定').click();
  await button(page, '确认解除').click();
  await expect(page.getByText('暂无已绑定电竞师')).toBeVisible();

  await loseReply(page, '**/player/apply');
  await button(page, '申请绑定').click();
  await button(page, '确认申请').click();
  await expect(page.getByText('操作已完成，正在更新绑定状态。')).toBeVisible();
  await expect(button(page, '撤销申请')).toBeEnabled();
});

test('a venue shows its companions, activities and tournaments', async ({ visit }) => {
  const page = await visit({ as: PLAYER, path: VENUE });
  await segment(page, '电竞师').click();
  await expect(page.getByText('仅符合平台陪玩资格的账号可以申请绑定。')).toBeVisible();
  await button(page, '电竞师下一页').click();
  await expect(page.getByText(/^Talvo号/)).toHaveCount(3);
  await expect(button(page, '电竞师下一页')).toBeDisabled();

  await loseRequest(page, '**/netbar/activity?*', { times: 1 });
  await segment(page, '活动中心').click();
  await button(page, '重新加载').click();
  await button(page, '查看活动详情').first().click();
  await expect(page.getByText(/每队每天限一次/)).toBeVisible();
  await page.getByText('关闭', { exact: true }).click();

  await segment(page, '网吧赛事').click();
  await button(page, /^立即报名/).click();
  await expect(page).toHaveURL('/events/detail?tournamentId=308&tab=projects');
  await page.goBack();
  await button(page, '返回网吧列表').click();
  await expect(page).toHaveURL('/home');
});

test('what has not come yet is not said to be missing', async ({ visit }) => {
  const page = await visit({ as: PLAYER, path: '/home' });
  const venues = await holdReply(page, '**/netbar/venues?*');
  await segment(page, '网吧').click();
  await expect(button(page, '选择地区')).toBeDisabled();
  await venues.release();
  await expect(button(page, '选择地区')).toBeEnabled();

  const lottery = await holdReply(page, '**/netbar/lottery/**');
  await openInPlace(page, VENUE);
  await expect(button(page, '抽奖规则')).toBeDisabled();
  await lottery.release();
  await button(page, '抽奖规则').click();
  await expect(page.getByText(/^每次抽奖消耗\d+积分/)).toBeVisible();
});

test('a turned page of companions begins at its head', async ({ visit }) => {
  const page = await visit({ as: PLAYER, path: VENUE });
  await changeReply(page, '**/netbar/players?*', ({ data }, request) => {
    const first = 20 * Number(queryOf(request).page);
    data.items = Array.from({ length: 20 }, (_, place) => ({
      ...data.items[0],
      id: first + place,
      player_user_id: first + place,
    }));
    data.total = 60;
  });
  await segment(page, '电竞师').click();
  await button(page, '电竞师下一页').click();
  await expect(page.getByText('2 / 3')).toBeAttached();
  await expect(page.getByText('本网吧电竞师')).toBeInViewport();
});

test('the records of a venue lead back to it, also where they were the first page', async ({ visit }) => {
  const page = await visit({ as: PLAYER, path: `${VENUE}?recordsMode=winnings` });
  await button(page, '‹ 返回网吧详情').click();
  await expect(page).toHaveURL(VENUE);
  await button(page, '返回网吧列表').click();
  await expect(page).toHaveURL('/home');
});

test('a venue that fails offers another try, and a lapsed login leads back to the same view', async ({ visit }) => {
  const page = await visit({ as: PLAYER, path: '/netbar/A9999?recordsMode=winnings' });
  await expect(page.getByText('网吧不存在或已下线')).toBeVisible();

  await changeReply(page, '**/netbar/venue?*', (reply) => (reply.code = 200));
  await changeReply(page, '**/netbar/status', (reply) => delete reply.data.applicant);
  await button(page, '重新加载').click();
  await expect(button(page, '去登录')).toBeVisible();
  // Whoever closes the prompt is left with more than an empty page.
  await page.goBack();
  await button(page, '重新加载').click();
  await button(page, '去登录').click();
  await expect(page).toHaveURL(new RegExp(`=${encodeURIComponent('/netbar/A9999?recordsMode=winnings')}$`));
});
