import type { Page } from '@playwright/test';

import { samplePosts } from '../../service/square/sample/history.ts';
import { COMPANION, PLAYER } from '../accounts.ts';
import { holdReply, loseReply, loseRequest, pressTwice, watchRequests } from '../mishaps.ts';
import { chooseFiles, pressEscape, shown } from '../page.ts';
import { expect, pull, test } from '../support.ts';
import { openCard } from './reading.ts';
import { PICTURE, postText, setPacket, setTool, topButton } from './writing.ts';

const OPEN = /open_hongbao/;
const seen = (page: Page, text: string | RegExp) => shown(page, text).last();

async function comment(page: Page, text: string) {
  await page.getByPlaceholder('说点啥吧').fill(text);
  await topButton(page, '发送评论').click();
  await expect(page.getByPlaceholder('说点啥吧')).toHaveValue('');
}

test('one publishes; the other buys, comments, votes and claims', async ({ visit, service }) => {
  const { people, posts } = service.world;
  const [author, reader] = [people.byMobile(PLAYER)!, people.named('云川')];
  const before = { author: author.money, reader: reader.money };

  const mine = await visit({ as: PLAYER, path: '/square' });
  await topButton(mine, '发布动态').click();
  await postText(mine).fill('今晚五排，评论领红包');
  await chooseFiles(topButton(mine, '图片'), [PICTURE, PICTURE]);
  await setTool(mine, '付费', { 请输入金额: '7' });
  await setTool(mine, '投票', { 填写投票标题: '几点开？', 填写第1个投票选项: '八点' });
  await setPacket(mine, '10.01', '3');
  await topButton(mine, '选择置顶道具').click();
  await topButton(mine, '使用置顶卡').click();
  await topButton(mine, '发布动态').click();
  await expect(mine).toHaveURL(/\/square$/);
  await expect(seen(mine, '今晚五排，评论领红包')).toBeInViewport();
  await openCard(mine, '今晚五排');
  await expect(mine.getByLabel('查看大图')).toHaveCount(2);

  const theirs = await visit({ as: reader.mobile, path: '/square' });
  await expect(seen(theirs, '付费帖子，您需要支付 7')).toBeVisible();
  await openCard(theirs, '付费帖子，您需要支付 7');
  await topButton(theirs, '购买帖子').click();
  await topButton(theirs, '确认支付').click();
  await topButton(theirs, '领取红包').click();
  await topButton(theirs, '開红包').click();
  await expect(seen(theirs, '评论帖子后才能领取红包')).toBeVisible();
  await topButton(theirs, '关闭红包').click();
  await comment(theirs, '算我一个');

  const votes = await watchRequests(theirs, /do_vote/);
  await pressTwice(topButton(theirs, '投票给八点'));
  await expect(seen(theirs, '投票成功')).toBeVisible();
  await expect(seen(theirs, '最新评论(2)')).toBeVisible();
  const claims = await watchRequests(theirs, OPEN);
  await topButton(theirs, '领取红包').click();
  await pressTwice(topButton(theirs, '開红包'));
  await expect(seen(theirs, '- 恭喜您获得 -')).toBeVisible();
  const won = posts.all.at(-1)!.packet!.claims[0]!.cents;
  await expect(theirs.getByRole('dialog').getByText(String(won / 100), { exact: true })).toBeVisible();
  expect([votes.length, claims.length]).toEqual([1, 1]);

  await pull(mine);
  for (const text of [`已领取 ${won / 100} 钻石`, /^1票$/, '算我一个', '投票给-八点']) {
    await expect(seen(mine, text)).toBeVisible();
  }
  expect(author.money).toBe((before.author * 100 - 1001 + 700) / 100);
  expect(reader.money).toBe((before.reader * 100 - 700 + won) / 100);
});

test('a vote counts once, whichever of its answers is lost', async ({ visit }) => {
  const path = `/circle/details?id=${samplePosts.poll}`;
  const page = await visit({ as: PLAYER, path });
  await loseReply(page, /do_vote/, { times: 1 });
  await topButton(page, '投票给打野').click();
  await expect(seen(page, '网络请求失败')).toBeVisible();
  await topButton(page, '投票给打野').click();
  await expect(seen(page, '已经投票过了')).toBeVisible();
  await expect(seen(page, '47票')).toBeVisible();

  const other = await visit({ as: COMPANION, path });
  await loseRequest(other, /addGoodsComment/);
  await topButton(other, '投票给打野').click();
  await expect(seen(other, '投票成功，评论未同步')).toBeVisible();
  await expect(seen(other, '48票')).toBeVisible();
});

test('a claim whose answer was lost shows what it has won, and one that never arrived fails', async ({
  visit,
  service,
}) => {
  const me = service.world.people.byMobile(PLAYER)!;
  const entries = me.entries.length;
  const page = await visit({ as: PLAYER, path: `/circle/details?id=${samplePosts.packet}` });
  await comment(page, '恭喜');
  await topButton(page, '领取红包').click();
  await loseRequest(page, OPEN, { times: 1 });
  await topButton(page, '開红包').click();
  await expect(seen(page, '网络请求失败')).toBeVisible();
  expect(me.entries).toHaveLength(entries);

  await loseReply(page, OPEN, { times: 1 });
  await topButton(page, '開红包').click();
  await expect(seen(page, '- 恭喜您获得 -')).toBeVisible();
  const { cents } = service.world.posts.all.find(({ id }) => id === samplePosts.packet)!.packet!.claims[0]!;
  await expect(page.getByRole('dialog').getByText(String(cents / 100), { exact: true })).toBeVisible();
  expect(me.entries).toHaveLength(entries + 1);

  await topButton(page, '关闭红包结果').click();
  await topButton(page, '领取红包').click();
  await topButton(page, '開红包').click();
  await expect(seen(page, '你已经领取过这个红包了')).toBeVisible();
});

test('the envelope comes back for a result that was on its way, not for one closed in its turn', async ({
  visit,
  service,
}) => {
  const page = await visit({ as: PLAYER, path: `/circle/details?id=${samplePosts.packet}` });
  await expect(seen(page, '已领取 0 钻石')).toBeVisible();
  await comment(page, '恭喜');
  const reply = await holdReply(page, OPEN, { times: 1 });
  await topButton(page, '领取红包').click();
  await topButton(page, '開红包').click();
  await expect(topButton(page, '关闭红包')).toBeDisabled();
  await pressEscape(page);
  await expect(topButton(page, '開红包')).toBeHidden();
  reply.release();
  await topButton(page, '关闭红包结果').click();

  service.world.posts.all.find(({ id }) => id === samplePosts.packet)!.packet!.claims.length = 0;
  await topButton(page, '领取红包').click();
  await page.clock.install();
  await page.clock.pauseAt(Date.now() + 60_000);
  const answered = page.waitForResponse(/hongbao_ling_list/);
  await topButton(page, '開红包').dispatchEvent('click');
  await answered;
  await topButton(page, '关闭红包').dispatchEvent('click');
  await page.clock.runFor(2000);
  await expect(page.getByText('- 恭喜您获得 -')).toHaveCount(0);
});
