import { PLAYER } from '../accounts.ts';
import { holdReply, loseRequest, pressTwice, refuse, watchRequests } from '../mishaps.ts';
import { button, shown } from '../page.ts';
import { expect, pull, test } from '../support.ts';
import { card, openCard, scrollToWhole } from './reading.ts';

const POSTS = '**/api/index/getGoodslist';
const LIKE = '**/api/user/likeGoods';

const PINNED = '城市水友赛开打';
const POLL = '请大家评评理';

test('a guest reads through tabs and failures, and is asked to sign in for more', async ({ visit }) => {
  const page = await visit({ path: '/square' });
  const tab = (name: string) => page.getByRole('tab', { name, exact: true });
  await expect(card(page, PINNED)).toBeVisible();

  const slow = await holdReply(page, POSTS, { times: 1 });
  const asked = await watchRequests(page, POSTS);
  await tab('热评').click();
  await expect(page.getByText('正在加载动态')).toBeVisible();
  await tab('关注').click();
  await expect(page.getByText('暂无动态')).toBeVisible();
  await expect(page.getByText('热门话题')).toBeHidden();
  slow.release();
  await tab('动态').click();
  await expect(tab('热评')).toHaveAttribute('aria-selected', 'true');
  await tab('热评').click();
  await tab('最新').click();
  await expect(card(page, PINNED)).toBeVisible();
  expect(asked.map((request) => request.postDataJSON().hot_type)).toEqual([5, 1, 5, 0]);

  await refuse(page, POSTS, '广场在打扫', { times: 1 });
  await pull(page);
  await expect(page.getByText('广场在打扫')).toBeVisible();
  await button(card(page, PINNED), '点赞动态').click();
  await expect(page.getByText('请先登录')).toBeVisible();

  const lost = await loseRequest(page, POSTS);
  await scrollToWhole(page, button(page, '重试'));
  for (const step of [-900, 900, -900, 2000]) await page.mouse.wheel(0, step);
  await expect(button(page, '重试')).toBeInViewport();
  expect(lost).toHaveLength(1);
  await page.unroute(POSTS);
  await button(page, '重试').click();
  await scrollToWhole(page, card(page, '您需要支付 99999'));
  await button(card(page, '您需要支付 99999'), '查看动态详情').click({ position: { x: 6, y: 40 } });
  await expect(page.getByText('登录后查看')).toBeVisible();
});

test('double presses count once, and the feed learns what is done in a post', async ({ visit }) => {
  const page = await visit({ as: PLAYER, path: '/square' });
  const likes = button(card(page, POLL), '点赞动态');
  await scrollToWhole(page, likes);
  await expect(likes).toContainText('11');

  await refuse(page, LIKE, '点得太快了', { times: 1 });
  await likes.click();
  await expect(page.getByText('点得太快了')).toBeVisible();
  await expect(likes).toContainText('11');
  const sent = await watchRequests(page, LIKE);
  const answered = page.waitForResponse(LIKE);
  await pressTwice(likes);
  await answered;
  await expect(likes).toContainText('12');
  expect(sent).toHaveLength(1);

  const loads = await watchRequests(page, POSTS);
  const probe = await holdReply(page, '**/api/four/GetUser_mine');
  await pressTwice(button(card(page, POLL), '查看评论'));
  await expect(card(page, POLL).getByRole('progressbar')).toBeVisible();
  probe.release();
  await expect(button(page, '帖子操作')).toBeVisible();
  expect(probe.requests).toHaveLength(1);
  await button(page, '点赞动态').click();
  await page.getByPlaceholder('说点啥吧').fill('当然是辅助');
  await button(page, '发送评论').click();
  await expect(shown(page, '最新评论(8)')).toBeVisible();
  await button(page, '返回').click();
  await expect(likes).toContainText('11');
  await expect(button(card(page, POLL), '查看评论')).toContainText('8');

  await openCard(page, POLL);
  await button(page, '帖子操作').click();
  await button(page, '不感兴趣').click();
  await button(page, '确定').click();
  await expect(card(page, '发个红包')).toBeVisible();
  await expect(card(page, POLL)).toHaveCount(0);
  expect(loads).toHaveLength(0);

  await openCard(page, '发个红包');
  await button(page, '帖子操作').click();
  await button(page, '拉黑用户').click();
  await button(page, '确定拉黑').click();
  await expect(card(page, '睡前哼一小段')).toBeVisible();
  await expect(card(page, '发个红包')).toHaveCount(0);
  await expect.poll(() => loads.length).toBe(1);
});
