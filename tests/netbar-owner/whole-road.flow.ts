import { rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';

import flows from '../../playwright.config.mts';
import { NEWCOMER } from '../../service/netbar-owner/sample/enrollments.ts';
import { PLAYER } from '../accounts.ts';
import { button, chooseFiles, fillFields, hear } from '../page.ts';
import { expect, test } from '../support.ts';
import { cameraArguments, holdBeforeCamera } from './camera.ts';
import { fillApplication } from './forms.ts';

const FILM = join(tmpdir(), `talvo-camera-${process.pid}.y4m`);

test.use({ launchOptions: { ...flows.use?.launchOptions, args: cameraArguments(FILM) } });
test.afterAll(() => rm(FILM, { force: true }));

test('from the application to a prize that is scanned and handed over', async ({ visit, service }) => {
  test.slow();
  const { clock, lottery, people } = service.world;
  const owner = await visit({ as: NEWCOMER, path: '/me' });
  await owner.context().grantPermissions(['camera']);
  const hosts = new Set<string>();
  owner.on('request', (request) => request.url().startsWith('http') && hosts.add(new URL(request.url()).host));

  await button(owner, '网吧入驻').click();
  await fillApplication(owner);
  await button(owner, '提交入驻申请').click();
  await expect(owner.getByText('申请审核中')).toBeVisible();
  clock.advance(20);
  for (const name of ['刷新', '进入网吧管理', '抽奖管理', '新增奖池']) await button(owner, name).click();

  await fillFields(owner, { 奖品名称1: '冰可乐', 兑换内容1: '一罐', '初始中奖概率（%）1': '100', 初始库存1: '5' });
  await chooseFiles(button(owner, '上传图片'));
  await expect(button(owner, '更换图片')).toBeEnabled();
  await button(owner, '保存草稿').click();
  await hear(owner, '草稿已保存，版本1。尚未生效，请提交平台审核。');
  await button(owner, '提交审核').click();
  await expect(button(owner, '确认提交审核')).toBeInViewport();
  await button(owner, '确认提交审核').click();
  await expect(owner.getByText('审核中', { exact: true })).toBeVisible();
  clock.advance(20);
  await button(owner, '刷新奖品配置').click();
  await expect(owner.getByText('1 个奖品 · 5 件库存')).toBeVisible();

  const player = await visit({ as: PLAYER, path: `/netbar/${people.byMobile(NEWCOMER)!.netbarNo}` });
  await button(player, '立即签到').click();
  await player.getByRole('button', { name: /^立即抽奖/ }).click();
  for (const name of ['确认抽奖', '查看我的奖品']) await button(player, name).click();
  await expect(player.getByText('冰可乐 · 待核销')).toBeVisible();

  for (const name of ['返回网吧管理', '核销奖品']) await button(owner, name).click();
  await holdBeforeCamera(FILM, 'https://example.com/menu');
  await button(owner, '打开摄像头扫描二维码').click();
  await hear(owner, '这不是 Talvo 电竞奖品兑奖码，请扫描中奖记录中的二维码。');
  await holdBeforeCamera(FILM, lottery.draws[0]!.redemptionCode);
  await button(owner, '打开摄像头扫描二维码').click();
  await expect(owner.getByPlaceholder('已识别二维码，请查验')).toBeVisible();
  for (const name of ['查验', '确认核销']) await button(owner, name).click();
  await hear(owner, '核销成功，请交付奖品');

  await owner.getByRole('tab', { name: '核销记录' }).click();
  await expect(owner.getByText('1 条记录')).toBeVisible();
  for (const name of ['返回网吧管理', '抽奖管理']) await button(owner, name).click();
  await expect(owner.getByText('1 个奖品 · 4 件库存')).toBeVisible();
  await player.reload();
  await player.getByText('我的奖品').first().click();
  await expect(player.getByText('冰可乐 · 已核销')).toBeVisible();
  expect([...hosts]).toEqual([`127.0.0.1:${service.port}`]);
});
