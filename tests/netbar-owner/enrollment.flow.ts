import { NEWCOMER } from '../../service/netbar-owner/sample/enrollments.ts';
import { COMPANION } from '../accounts.ts';
import { holdReply, loseReply, loseRequest, pressTwice, watchRequests } from '../mishaps.ts';
import { button, chooseFiles, hear } from '../page.ts';
import { expect, test } from '../support.ts';
import { fillApplication } from './forms.ts';

const APPLY = '**/api/v4/netbar/apply';

test('a verified user applies, is approved and finds the hub', async ({ visit, service }) => {
  const page = await visit({ as: NEWCOMER, path: '/me' });
  await button(page, '网吧入驻').click();
  await button(page, '提交入驻申请').click();
  await expect(page.getByText('请按官方目录选择完整的所在地区')).toBeVisible();
  await expect(page.getByText('请填写营业执照上的主体名称')).toBeInViewport();

  await fillApplication(page);
  await expect(page.getByText('请选择营业执照')).toBeHidden();

  await loseRequest(page, APPLY, { times: 1 });
  await button(page, '提交入驻申请').click();
  await hear(page, '网络请求失败');
  await loseReply(page, APPLY, { times: 1 });
  const sent = await watchRequests(page, APPLY);
  await pressTwice(button(page, '提交入驻申请'));
  await expect(page.getByText('申请审核中')).toBeVisible();
  expect(sent).toHaveLength(1);

  service.world.clock.advance(20);
  await button(page, '刷新').click();
  await button(page, '进入网吧管理').click();
  await expect(page.getByText('当日暂无已完成订单')).toBeVisible();
  await expect(page.getByText('广东省东莞市鸿福路8号').last()).toBeVisible();
  await button(page, '返回我的').click();
  await expect(button(page, '我的网吧')).toBeVisible();
});

test('a rejected application is corrected; its papers stay nowhere in the browser', async ({ visit }) => {
  const page = await visit({ as: COMPANION, path: '/me' });
  const addresses: string[] = [];
  page.on('request', (request) => addresses.push(request.url()));
  await button(page, '网吧入驻').click();
  await expect(page.getByText('授权书上的主体签章不清晰')).toBeVisible();
  await button(page, '修改资料后重新提交').click();

  const picking = await page.evaluateHandle(() => {
    const made: string[] = [];
    const make = URL.createObjectURL.bind(URL);
    URL.createObjectURL = (file) => made[made.push(make(file)) - 1]!;
    return made;
  });
  await chooseFiles(button(page, '重新上传负责人授权书'));
  await hear(page, '负责人授权书已上传');
  const regions = await holdReply(page, '**/regions*', { times: 1 });
  await button(page, '重新提交申请').click();
  await expect(page.getByText('正在处理，请稍候…')).toBeVisible();
  regions.release();
  await expect(page.getByText('申请审核中')).toBeVisible();

  const fetched = page.waitForResponse('**/netbar/material?*');
  await button(page, '查看负责人授权书').click();
  expect((await fetched).headers()['cache-control']).toBe('no-store');
  const paper = page.locator('img[src^="data:image/png"]');
  await expect(paper).toBeInViewport();
  await expect(paper).toHaveJSProperty('naturalWidth', 48);
  await button(page, '关闭网吧入驻').click();
  await expect(paper).toHaveCount(0);

  const left = await picking.evaluate(async (made) => ({
    picked: (await Promise.allSettled(made.map((address) => fetch(address)))).map(({ status }) => status),
    stores: [...(await caches.keys()), ...(await indexedDB.databases())],
    kept: JSON.stringify([localStorage, sessionStorage]),
    token: JSON.parse(localStorage.talvo_session).loginToken as string,
  }));
  expect(left).toMatchObject({ picked: ['rejected'], stores: [] });
  expect(left.kept).not.toContain('data:image');
  const isOwn = (address: string) => /^(data|blob):/.test(address) || address.startsWith(new URL(page.url()).origin);
  expect(addresses.filter((address) => !isOwn(address) || address.includes(left.token))).toEqual([]);
});
