import type { Page } from '@playwright/test';

import { COMPANION, PLAYER } from '../accounts.ts';
import { plugInMicrophone } from '../microphone.ts';
import { holdReply, loseReply, loseRequest, pressTwice, watchRequests } from '../mishaps.ts';
import { chooseFiles, pressEscape, signIn, tab } from '../page.ts';
import { expect, openInPlace, pull, test } from '../support.ts';
import { card, scrollToWhole } from './reading.ts';
import { PICTURE, postText, setPacket, setTool, topButton } from './writing.ts';

const PUBLISH = /addNewGoods/;

async function openFromFeed(page: Page) {
  await expect(page).toHaveURL(/\/square$/);
  await topButton(page, '发布动态').click();
  await expect(topButton(page, '红包')).toBeVisible();
}

test('what is chosen in the sheets is sent, and what was given up is not', async ({ visit }) => {
  const page = await visit({ as: PLAYER, path: '/publish' });
  await chooseFiles(topButton(page, '图片'), Array<string>(10).fill(PICTURE));
  await expect(page.getByLabel('删除图片')).toHaveCount(9);
  for (let left = 9; left > 1; left--) await topButton(page, '删除图片').click();
  await topButton(page, '视频').click();
  await chooseFiles(topButton(page, '从相册选择'), 'service/art/media/match.mp4');
  await expect(page.getByText('match.mp4')).toBeVisible();
  await topButton(page, '语音').click();
  await expect(page.getByText('请先删除视频哦')).toBeInViewport();

  await setTool(page, '付费', { 请输入金额: '1a2' });
  await setTool(page, '网盘', { 填写网盘密码: '8k2m' });
  await expect(page.getByText('请填写网盘地址')).toBeVisible();
  await pressEscape(page);
  await setTool(page, '网页', { 填写网页视频地址: 'example.com' });
  await setTool(page, '网页', { 填写网页视频地址: ' ' });
  await setTool(page, '链接', { 填写超链接地址: 'example.com' });

  await page.getByText('选择话题').click();
  for (const name of ['#今日战绩', '#赛事', '#外设', '#新手']) await page.getByRole('checkbox', { name }).click();
  await expect(page.getByText('话题数不能超过3个').last()).toBeVisible();
  await page.getByPlaceholder('输入关键词').fill('赛');
  await topButton(page, '搜索').click();
  await expect(page.getByRole('checkbox')).toHaveCount(1);
  await topButton(page, '完成话题选择').click();
  await page.getByText('公开可见').click();
  await page.getByRole('radio', { name: '仅主页可见' }).click();
  await topButton(page, '选择置顶道具').click();
  await topButton(page, '使用置顶卡').click();

  const sent = await watchRequests(page, PUBLISH);
  await topButton(page, '发布动态').click();
  await expect(page).toHaveURL(/\/square$/);
  const { images, vod, daojuid, ...rest } = sent[0]!.postDataJSON();
  expect([images, vod]).toEqual(Array(2).fill(expect.stringMatching(/^[^,]+\/uploads\/[^,]+$/)));
  expect(daojuid).toBeTruthy();
  expect(rest).toMatchObject({ content: '', tags_ids: '3', type: 1, price: '12', linkbody: 'http://example.com' });
  expect(Object.keys(rest).filter((key) => /web|cloud|talvo|hongbao/.test(key))).toEqual([]);
});

test('a packet whose answer was lost is found in the feed, or paid again only on purpose', async ({
  visit,
  service,
}) => {
  const me = service.world.people.byMobile(PLAYER)!;
  const before = me.money;
  const page = await visit({ as: PLAYER, path: '/square' });
  await expect(card(page, '城市水友赛开打')).toBeVisible();
  await openFromFeed(page);
  await postText(page).fill('来抢红包');
  await setPacket(page, '10', '2');
  await loseReply(page, PUBLISH, { times: 1 });
  await pressTwice(topButton(page, '发布动态'));
  await expect(card(page, '来抢红包')).toBeVisible();
  expect(me.money).toBe(before - 10);

  await openFromFeed(page);
  await postText(page).fill('再来一个');
  await setPacket(page, '10', '2');
  await loseReply(page, PUBLISH, { times: 1 });
  await loseRequest(page, /getGoodslist/);
  await topButton(page, '发布动态').click();
  await expect(page.getByText('网络请求失败，红包可能已经发出，请核对后再试')).toBeVisible();
  await page.unroute(/getGoodslist/);
  await topButton(page, '发布动态').click();
  await expect(page.getByText('上次发布没有收到结果，红包可能已经发出。仍要再次发布吗？')).toBeVisible();
  await topButton(page, '取消').click();
  await tab(page, '广场').click();
  await pull(page);
  await expect(card(page, '再来一个')).toBeVisible();
  await openFromFeed(page);
  await topButton(page, '发布动态').click();
  expect(me.money).toBe(before - 20);
  await pressTwice(topButton(page, '再次发布'));
  await expect(page).toHaveURL(/\/square$/);
  expect(me.money).toBe(before - 30);
});

test('a submit locks the form, and leaves alone whoever has gone elsewhere', async ({ visit }) => {
  const page = await visit({ as: PLAYER, path: '/publish' });
  await postText(page).fill('慢慢发');
  const reply = await holdReply(page, PUBLISH);
  await topButton(page, '发布动态').click();
  await expect(postText(page)).not.toBeEditable();
  await tab(page, '广场').click();
  const reading = card(page, '线下赛的一天');
  await scrollToWhole(page, reading);
  const readAgain = page.waitForResponse(/getGoodslist/);
  reply.release();
  await expect(page.getByText('发布成功')).toBeVisible();
  await readAgain;
  await expect(reading).toBeInViewport();
  await openFromFeed(page);
  await expect(postText(page)).toHaveValue('');
});

test('the text has all the room it needs, and one step back leads away from the feed again', async ({ visit }) => {
  const page = await visit({ as: PLAYER, path: '/home' });
  await tab(page, '广场').click();
  await openFromFeed(page);
  await postText(page).fill('一行\n'.repeat(20));
  expect((await postText(page).boundingBox())!.height).toBeGreaterThan(20 * 24);
  await topButton(page, '关闭发布').click();
  await expect(page).toHaveURL(/\/square$/);
  await page.goBack();
  await expect(page).toHaveURL(/\/home$/);
});

test('draft and clip survive every way out, and the microphone none', async ({ visit }) => {
  const page = await visit({ as: PLAYER, path: '/square' });
  const isOn = await plugInMicrophone(page);
  await openFromFeed(page);
  await postText(page).fill('写到一半');
  await topButton(page, '视频').click();
  await chooseFiles(topButton(page, '从相册选择'), 'service/art/media/match.mp4');
  await topButton(page, '语音').click();
  const refusal = page.getByText('请先删除视频哦');
  await expect(refusal).toBeVisible();
  await topButton(page, '删除视频').click();

  const waysOut = [
    { leave: () => page.goBack(), clips: 1 },
    { leave: () => tab(page, '广场').click(), clips: 1 },
    { leave: () => topButton(page, '关闭发布').click(), clips: 0 },
  ];
  for (const { leave, clips } of waysOut) {
    await topButton(page, '语音').click();
    await expect(topButton(page, '停止')).toBeVisible();
    await expect(refusal).toBeHidden();
    expect(await isOn()).toBe(true);
    await leave();
    await expect.poll(isOn).toBe(false);
    await openFromFeed(page);
    await expect(postText(page)).toHaveValue('写到一半');
    await expect(topButton(page, '删除录音')).toHaveCount(clips);
    if (clips) await topButton(page, '删除录音').click();
  }
});

test('a draft waits through a new login of its writer only', async ({ visit, service }) => {
  const page = await visit({ as: PLAYER, path: '/publish' });
  await postText(page).fill('我的草稿');
  for (const [mobile, found] of [
    [PLAYER, '我的草稿'],
    [COMPANION, ''],
  ] as const) {
    await openInPlace(page, '/login');
    await signIn(page, service.world.smsCodes, mobile);
    await expect(page).toHaveURL(/\/home$/);
    await tab(page, '广场').click();
    await openFromFeed(page);
    await expect(postText(page)).toHaveValue(found);
  }
  await topButton(page, '红包').click();
  await expect(page.getByText('余额：3260')).toBeVisible();
});

test('rights and balance are asked for at every visit', async ({ visit, service }) => {
  const me = service.world.people.byMobile(PLAYER)!;
  me.settings.is_renzheng = 0;
  const page = await visit({ as: PLAYER, path: '/square' });
  await loseRequest(page, /addAuth/, { times: 1 });
  await topButton(page, '发布动态').click();
  await topButton(page, '重试').click();
  await expect(page.getByText('发帖需要实名认证')).toBeVisible();
  await topButton(page, '取消').click();

  me.settings.is_renzheng = 1;
  me.money = 9000;
  await openFromFeed(page);
  await topButton(page, '红包').click();
  await expect(page.getByText('余额：9000')).toBeVisible();
});

test('a packet in the draft can be seen and taken out where the rights could not be had', async ({ visit }) => {
  const page = await visit({ as: PLAYER, path: '/square' });
  await openFromFeed(page);
  await setPacket(page, '10', '2');
  await page.goBack();
  await loseRequest(page, /addAuth/);
  await expect(postText(page)).toHaveCount(0);
  await topButton(page, '发布动态').click();
  await expect(topButton(page, '重试')).toBeVisible();
  await topButton(page, '红包').click();
  await topButton(page, '移除发布扩展内容').click();
  await expect(topButton(page, '红包')).toBeHidden();
});
