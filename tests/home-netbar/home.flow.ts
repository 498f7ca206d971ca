import { CERTAIN } from '../../service/home-netbar/lottery.ts';
import { BLUE_WHALE } from '../../service/home-netbar/sample/venues.ts';
import { PLAYER } from '../accounts.ts';
import { loseRequest, pressTwice, queryOf, watchRequests } from '../mishaps.ts';
import { button, hear, press } from '../page.ts';
import { expect, test } from '../support.ts';
import { VENUES, searchField, switchTo, venueRows } from './home.ts';

test('from the home tab to a venue of a region, its check-in, a draw and the code of a prize', async ({
  visit,
  service,
}) => {
  const pool = service.world.lottery.poolOf(service.world.venues.find(BLUE_WHALE));
  pool.prizes = [{ ...pool.prizes[0]!, name: '必中的键盘', chance: CERTAIN, stock: 5 }];
  const page = await visit({ as: PLAYER, path: '/home' });
  await page.context().grantPermissions(['clipboard-read', 'clipboard-write']);
  await switchTo(page, '网吧');
  await expect(venueRows(page).first()).toBeEnabled();
  const asked = await watchRequests(page, VENUES);
  await press(page, '选择地区', '湖北省', '武汉市', '洪山区', '确认筛选');
  await expect(venueRows(page)).toHaveCount(4);
  expect(asked.map(queryOf)).toEqual([
    { page: '1', province_code: '420000', city_code: '420100', district_code: '420111' },
  ]);

  await pressTwice(venueRows(page).first());
  await expect(page).toHaveURL('/netbar/A1007');
  await press(page, '立即签到');
  await expect(button(page, '今日已签到')).toBeDisabled();
  await button(page, /^立即抽奖/).click();
  await press(page, '确认抽奖', '查看我的奖品');
  await expect(page).toHaveURL('/netbar/A1007?recordsMode=winnings');
  await expect(page.getByText('必中的键盘 · ')).toBeVisible();
  await button(page, '复制兑奖码').first().click();
  await hear(page, '兑奖码已复制');
  expect(await page.evaluate(() => navigator.clipboard.readText())).toMatch(/^\d{10}$/);

  await page.goBack();
  await press(page, '返回网吧列表');
  await expect(button(page, '选择地区')).toContainText('洪山区');
  await expect(venueRows(page)).toHaveCount(4);
  expect(asked).toHaveLength(2);
});

test('the search filters what is loaded, and search and region outlast the other side', async ({ visit }) => {
  const page = await visit({ as: PLAYER, path: '/home' });
  await switchTo(page, '网吧');
  await expect(venueRows(page).first()).toBeEnabled();
  await searchField(page).pressSequentially(' a1040 ');
  await expect(page.getByText('已加载门店中暂无匹配，可继续加载更多门店')).toBeVisible();
  await expect(searchField(page)).toBeFocused();
  await press(page, '加载更多门店');
  await expect(venueRows(page)).toHaveText([/ID A1040/]);
  await press(page, '加载更多门店');
  await expect(button(page, '加载更多门店')).toBeHidden();

  await press(page, '选择地区', '浙江省');
  await button(page, '关闭地区筛选').last().click();
  await expect(button(page, '确认筛选')).toBeHidden();
  await press(page, '选择地区');
  await expect(page.getByText('请先选择省份')).toBeVisible();
  await press(page, '广东省', '东莞市', '确认筛选');

  await switchTo(page, '首页');
  await switchTo(page, '网吧');
  await expect(venueRows(page)).toHaveText([/ID A1040/]);
  await press(page, '清除网吧搜索');
  await expect(venueRows(page)).toHaveCount(4);
  await press(page, '我的抽奖记录 ›');
  await expect(page).toHaveURL('/netbar/records');
});

test('the rows follow quick typing, there and back', async ({ visit }) => {
  const page = await visit({ as: PLAYER, path: '/home' });
  await switchTo(page, '网吧');
  await expect(venueRows(page).first()).toBeEnabled();
  const before = await venueRows(page).count();
  for (let round = 0; round < 5; round++) {
    await searchField(page).pressSequentially('a1007');
    for (let letter = 0; letter < 5; letter++) await page.keyboard.press('Backspace');
  }
  await expect(venueRows(page)).toHaveCount(before);
});

test('a lost page of venues is told where the user asked for it', async ({ visit }) => {
  const page = await visit({ as: PLAYER, path: '/home' });
  await switchTo(page, '网吧');
  await expect(venueRows(page).first()).toBeEnabled();
  await loseRequest(page, VENUES, { times: 1 });
  await press(page, '加载更多门店');
  await expect(page.getByText('网络请求失败').last()).toBeInViewport();
});

test('the entries of the home side lead on, and the tournaments outlive a failed reload', async ({ visit }) => {
  const page = await visit({ as: PLAYER, path: '/home' });
  await press(page, '接单榜，筹备中');
  await expect(page.getByText('接单榜功能正在筹备中，敬请期待')).toBeVisible();
  await press(page, '知道了');

  const signUp = button(page, /^立即报名/).first();
  const failure = page.getByText('赛事加载失败，请重试');
  await expect(signUp).toBeVisible();
  await loseRequest(page, '**/api/v3/tournament/list?*is_hot=1*', { times: 1 });
  await press(page, '电竞商城');
  await expect(page).toHaveURL('/mall');
  await expect(signUp).toBeHidden();
  await page.goBack();
  await expect(failure).toBeVisible();
  await expect(signUp).toBeVisible();
  await press(page, '重试');
  await expect(failure).toBeHidden();

  for (const [entry, address] of [
    [button(page, '打开玩家搜索'), '/home/search'],
    [button(page, '战队'), '/teams'],
    [button(page, '电竞师专区'), '/home/training'],
    [signUp, /\/events\/detail\?tournamentId=\d+&tab=projects$/],
  ] as const) {
    await entry.click();
    await expect(page).toHaveURL(address);
    await page.goBack();
  }
});

test('a guest who asks for the cafés is left with what may be seen', async ({ visit }) => {
  const page = await visit({ path: '/home' });
  await switchTo(page, '网吧');
  await press(page, '先逛首页');
  await expect(button(page, '打开玩家搜索')).toBeVisible();
});
