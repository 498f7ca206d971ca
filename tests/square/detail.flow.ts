import { samplePosts } from '../../service/square/sample/history.ts';
import { PLAYER } from '../accounts.ts';
import { loseReply, loseRequest, pressTwice, refuse, watchRequests } from '../mishaps.ts';
import { button, hear, press, pressEscape, shown } from '../page.ts';
import { expect, openInPlace, pull, test } from '../support.ts';
import { card, openCard, scrollToWhole } from './reading.ts';

const DETAIL = '**/api/goods/goodsdetail';
const BUY = '**/api/user/buy_goods';
const COMMENT = '**/api/user/addGoodsComment';

const pathOf = (id: number) => `/circle/details?id=${id}`;

test('a purchase is paid once, whatever becomes of presses and answers', async ({ visit, service }) => {
  const player = service.world.people.byMobile(PLAYER)!;
  const before = player.money;
  const page = await visit({ as: PLAYER, path: '/square' });
  await openCard(page, '您需要支付 18');

  await loseReply(page, BUY, { times: 1 });
  const payments = await watchRequests(page, BUY);
  await button(page, '购买帖子').click();
  await expect(page.getByText('确认支付 18 购买该帖子吗？')).toBeVisible();
  await pressTwice(button(page, '确认支付'));
  await expect(shown(page, '指挥手册')).toBeVisible();
  expect(payments).toHaveLength(1);
  await button(page, '返回').click();
  await expect(card(page, '指挥手册')).toBeVisible();

  await openInPlace(page, pathOf(samplePosts.inPaidCircle));
  await button(page, '加入圈子').click();
  await button(page, '确认支付').click();
  await expect(button(page, '购买帖子')).toBeVisible();
  // Meanwhile, on another device:
  service.world.posts.find(samplePosts.inPaidCircle, player)!.buyers.add(player);
  await button(page, '购买帖子').click();
  await expect(shown(page, '青训第一课')).toBeVisible();

  await openInPlace(page, pathOf(samplePosts.tooDear));
  await button(page, '购买帖子').click();
  await button(page, '确认支付').click();
  await button(page, '去充值').click();
  await expect(page).toHaveURL('/home/recharge');
  expect(player.money).toBe(before - 18 - 30);
});

test('a post that is paid for while another one is read is open at the return', async ({ visit }) => {
  const page = await visit({ as: PLAYER, path: pathOf(samplePosts.paid) });
  const { promise: broken, resolve: breakLine } = Promise.withResolvers<void>();
  await page.route(BUY, async (route) => {
    await route.fetch();
    await broken;
    await route.abort();
  });
  await press(page, '购买帖子', '确认支付');
  await openInPlace(page, pathOf(samplePosts.oneLine));
  await expect(shown(page, '赢了。')).toBeVisible();
  breakLine();
  await hear(page, '购买成功');
  await page.goBack();
  await expect(shown(page, '指挥手册')).toBeVisible();
});

test('comments are written, answered, deleted and read to their end', async ({ visit, service }) => {
  const { comments } = service.world.posts.all.find(({ id }) => id === samplePosts.discussed)!;
  const count = comments.length;
  comments.at(-1)!.content = '来得最早';
  const page = await visit({ as: PLAYER, path: pathOf(samplePosts.discussed) });
  const field = page.getByRole('textbox');
  const mine = button(page, '写得真好');

  await loseReply(page, COMMENT, { times: 1 });
  await field.fill('写得真好');
  await pressTwice(button(page, '发送评论'));
  await expect(field).toHaveValue('');
  await scrollToWhole(page, mine);
  expect(comments).toHaveLength(count + 1);

  // Whether it has arrived is not known: the text stays, and nothing is sent again unasked.
  await mine.click();
  await loseRequest(page, COMMENT, { times: 1 });
  await field.fill('补充一句');
  await field.press('Enter');
  await expect(page.getByText('网络请求失败')).toBeVisible();
  await expect(field).toHaveValue('补充一句');
  expect(comments).toHaveLength(count + 1);

  await field.press('Enter');
  await button(page, '小满不打野 回复:小满不打野: 补充一句').click();
  await button(page, '删除评论').click();
  await refuse(page, '**/api/user/editcomment', '稍后再删', { times: 1 });
  await button(page, '确定').click();
  await expect(shown(page, '稍后再删').first()).toBeVisible();
  await button(page, '确定').click();
  await expect(mine).toBeHidden();
  await expect(field).toHaveAttribute('placeholder', '说点啥吧');
  // The answer to it went with it.
  await expect(shown(page, `最新评论(${count})`)).toBeVisible();

  await refuse(page, /addGoodsComment|goodsdetail/, '登录已过期');
  await field.fill('写到一半');
  await field.press('Enter');
  await page.getByRole('dialog', { name: '登录后查看' }).waitFor();
  await page.goBack();
  await expect(field).toHaveValue('写到一半');

  await scrollToWhole(page, shown(page, '来得最早'));
});

test('a post that fails, shows, is reported, and one that is gone', async ({ visit, service }) => {
  const page = await visit({ as: PLAYER, path: '/square' });
  await expect(button(page, '发布动态')).toBeVisible();
  await loseRequest(page, DETAIL, { times: 1 });
  await openInPlace(page, pathOf(samplePosts.twelveImages));
  await button(page, '重试').click();
  await expect(button(page, '查看大图')).toHaveCount(9);

  await refuse(page, DETAIL, '帖子在整理', { times: 1 });
  await pull(page);
  await expect(page.getByText('帖子在整理')).toBeVisible();
  await button(page, '查看大图').last().click();
  await expect(page.getByText('9 / 12')).toBeVisible();
  await pressEscape(page);

  const reports = await watchRequests(page, '**/api/user/addReport');
  await button(page, '举报帖子').click();
  await expect(page.getByPlaceholder('请输入举报理由')).toBeFocused();
  await page.getByPlaceholder('请输入举报理由').fill(' 盗图 ');
  await pressTwice(button(page, '提交举报'));
  await expect(page).toHaveURL('/square');
  expect(reports.map((request) => request.postDataJSON())).toEqual([{ goods_id: '513', type: 0, content: '盗图' }]);

  await scrollToWhole(page, card(page, '祝大家明天连胜'));
  service.world.posts.all.splice(samplePosts.voice - samplePosts.ofPlayer, 1);
  await button(card(page, '祝大家明天连胜'), '查看评论').click();
  await expect(page.getByText('帖子已删除')).toBeVisible();
  await expect(button(page, '重试')).toBeHidden();
  await button(page, '返回').click();
  await expect(button(page, '发布动态')).toBeVisible();
  await expect(card(page, '祝大家明天连胜')).toHaveCount(0);
});

test('who is blocked from their profile is gone from the comments and the topic beneath', async ({ visit }) => {
  const page = await visit({ as: PLAYER, path: '/circle/tags?id=1' });
  const rowsOf = (name: string) => button(page, `查看${name}的主页`);
  async function block(name: string) {
    await rowsOf(name).first().click();
    await press(page, '拉黑用户', '确定拉黑');
    await expect(button(page, '拉黑用户')).toBeHidden();
  }

  await shown(page, '七连胜收工').click();
  await scrollToWhole(page, rowsOf('青柠'));
  const lost = await loseRequest(page, '**/api/index/goodsCommentList', { times: 1 });
  await block('青柠');
  await expect.poll(() => lost.length).toBe(1);
  await rowsOf('青柠').first().click();
  // The post has a way back too.
  await expect(page.getByText('你已拉黑该用户')).toBeVisible();
  await button(page, '返回').click();
  await expect(rowsOf('青柠')).toHaveCount(0);
  await button(page, '返回').click();
  await scrollToWhole(page, rowsOf('满船星河'));
  await block('满船星河');
  await expect(rowsOf('满船星河')).toHaveCount(0);
  await expect(shown(page, '带妈妈打了一局人机')).toBeInViewport();
});

test('the buttons of a video lie on its cover, as an iPhone shows no picture before it is played', async ({
  visit,
}) => {
  const page = await visit({ as: PLAYER });
  await page.addInitScript(() => {
    Object.defineProperty(navigator, 'userAgent', { value: 'iPhone' });
    for (const name of ['loadeddata', 'canplay']) addEventListener(name, (event) => event.stopPropagation(), true);
  });
  await page.goto(pathOf(samplePosts.video));
  // The cover takes no touches, but whatever lies over the buttons hides them.
  await page.addStyleTag({ content: '* { pointer-events: auto !important }' });
  await page.locator('video').click({ trial: true });
});

test('a video is seen whole in full screen, and stops when its post is covered', async ({ visit }) => {
  const page = await visit({ as: PLAYER, path: pathOf(samplePosts.video) });
  const video = await page.locator('video').elementHandle();
  await video!.evaluate((element: HTMLVideoElement) => Object.assign(element, { muted: true, loop: true }).play());
  await video!.evaluate((element: HTMLVideoElement) => element.requestFullscreen());
  expect(await video!.evaluate((element: HTMLVideoElement) => getComputedStyle(element).objectFit)).toBe('contain');
  await page.evaluate(() => document.exitFullscreen());
  await button(page, '查看话题高光时刻').click();
  await expect.poll(() => video!.evaluate((element: HTMLVideoElement) => element.paused)).toBe(true);
  await page.goBack();
  await expect.poll(() => page.locator('video').evaluate((element: HTMLVideoElement) => element.readyState)).toBe(4);
});
