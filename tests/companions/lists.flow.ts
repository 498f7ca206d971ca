import type { Page, Request } from '@playwright/test';

import { PLAYER } from '../accounts.ts';
import { changeReply, holdReply, loseReply, loseRequest, watchRequests } from '../mishaps.ts';
import { button, scrollUntil } from '../page.ts';
import { expect, openInPlace, test } from '../support.ts';
import { FIRST_GAME, LIST, cards, choose } from './companions.ts';

const asks = (fields: object) => (request: Request) =>
  Object.entries(fields).every(([name, value]) => request.postDataJSON()[name] === value);

/** Scrolls to the very end, and gives the names that were drawn on the way. */
async function readToEnd(page: Page) {
  const seen = new Set<string>();
  await scrollUntil(page, 300, async () => {
    for (const name of await cards(page).evaluateAll((all) => all.map((card) => card.ariaLabel!))) seen.add(name);
    await expect(page.getByText('没有更多数据了')).toBeInViewport({ timeout: 100 });
  });
  return seen;
}

for (const [width, height] of [
  [390, 844],
  [800, 844],
  [1024, 1366],
] as const) {
  test(`every companion of a game can be reached at ${width}×${height}`, async ({ visit }) => {
    const page = await visit({ as: PLAYER, path: 'about:blank' });
    await page.setViewportSize({ width, height });
    const requests = await watchRequests(page, LIST, { when: asks({ xiaolei: '1' }) });
    await page.goto(FIRST_GAME);
    await expect(cards(page).first()).toBeVisible();
    expect((await readToEnd(page)).size).toBe(30);
    expect(requests.map((request) => request.postDataJSON().page)).toEqual([1, 2, 3]);
  });
}

test('the last label wins, a repeated card comes once, and a failed page waits for its "重试"', async ({ visit }) => {
  const page = await visit({ as: PLAYER, path: 'about:blank' });
  await page.setViewportSize({ width: 1024, height: 1366 });
  const further = await holdReply(page, LIST, { when: asks({ sextitle: '不限性别', page: 2 }) });
  const men = await holdReply(page, LIST, { when: asks({ sextitle: '男神' }) });
  await changeReply(
    page,
    LIST,
    ({ data }) => Object.assign(data, { data: [{ id: 1, nickname: '甲' }, { nickname: '乙' }], last_page: 9 }),
    { when: asks({ sextitle: '女神' }) },
  );
  const lost = await loseRequest(page, LIST, { when: asks({ sextitle: '女神', page: 3 }) });
  await page.goto(FIRST_GAME);
  await expect.poll(() => further.requests.length).toBe(1);

  await choose(page, '不限性别', '男神');
  await expect(button(page, '查看云川的主页')).toBeVisible();
  await choose(page, '男神', '女神');
  await expect(page.getByText('网络请求失败')).toBeVisible();
  further.release();
  men.release();
  await choose(page, '女神', '女神');
  await page.mouse.wheel(0, 100);
  await expect(cards(page)).toHaveCount(3);
  await expect(button(page, '查看乙的主页')).toHaveCount(2);
  expect(lost).toHaveLength(1);
  await button(page, '重试').click();
  await expect.poll(() => lost.length).toBe(2);
  expect(men.requests[0]!.postDataJSON()).toMatchObject({
    paixutitle: '综合排序',
    tesetitle: '全部特色',
    tagsindex: 0,
  });
});

test('a block refreshes the coach list, unless another game was chosen meanwhile', async ({ visit }) => {
  const page = await visit({ as: PLAYER, path: '/home/training' });
  const block = async (name: string) => {
    await button(page, `查看${name}的主页`).first().click();
    await button(page, '拉黑用户').click();
    await button(page, '确定拉黑').click();
    await expect(page).toHaveURL('/home/training');
  };
  // The blacklist tells that it was done.
  await loseReply(page, '**/blacklist/add', { times: 1 });
  await block('云川');
  await expect(cards(page).first()).toBeVisible();
  await expect(button(page, '查看云川的主页')).toHaveCount(0);

  const refresh = await holdReply(page, LIST, { when: asks({ xiaolei: '', page: 1 }) });
  await block('柚子汽水');
  await expect.poll(() => refresh.requests.length).toBe(1);
  await page.getByRole('tab', { name: '永劫无间陪玩列表' }).click();
  await expect(page.getByText('暂无陪玩')).toBeVisible();
  refresh.release();
  await expect(page.getByText(/^Talvo ing/)).toBeHidden();
  await expect(cards(page)).toHaveCount(0);
});

test('a search is remembered, and only the newer of two shows', async ({ visit }) => {
  const page = await visit({ as: PLAYER, path: '/home/training' });
  await button(page, '打开搜索').click();
  const field = page.getByPlaceholder('输入Talvo号或昵称');
  await button(page, '搜索').click();
  await expect(page.getByText('写点啥呗')).toBeVisible();

  const older = await holdReply(page, '**/getuserlist', { times: 1 });
  await field.fill(' 云川 ');
  await field.press('Enter');
  await expect(page.getByText('搜索中')).toBeVisible();
  await field.fill('星野');
  await button(page, '搜索').click();
  await expect(field).toHaveValue('');
  await expect(cards(page)).toContainText(['星野']);
  older.release();
  await button(page, '搜索').click();
  await expect(cards(page)).toHaveText([/星野/]);

  await openInPlace(page, '/home/search');
  await button(page, '云川').click();
  await expect(field.filter({ visible: true })).toHaveValue('云川');
  await button(page, '查看云川的主页').click();
  await expect(page).toHaveURL('/home/user-profile?id=10002');
});

for (const [path, call, content] of [
  [FIRST_GAME, LIST, '查看云川的主页'],
  ['/home/training', LIST, '查看云川的主页'],
  ['/home/categories', '**/api/games/cate', '王者荣耀游戏详情'],
] as const) {
  test(`without a network ${path} claims nothing, and tries again`, async ({ visit }) => {
    const page = await visit({ as: PLAYER, path: 'about:blank' });
    await loseRequest(page, call);
    await page.goto(path);
    await expect(page.getByText('网络请求失败')).toBeVisible();
    await expect(page.getByText(/^暂无/)).toBeHidden();
    await page.unroute(call);
    await button(page, '重试').click();
    await expect(button(page, content).first()).toBeVisible();
  });
}
