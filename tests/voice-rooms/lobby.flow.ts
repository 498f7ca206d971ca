import type { Page, Request } from '@playwright/test';

import { PLAYER } from '../accounts.ts';
import { changeReply, holdReply, loseReply, pressTwice, refuse, watchRequests } from '../mishaps.ts';
import { button, chooseFiles, scrollTo, scrollUntil, segment } from '../page.ts';
import { expect, pull, test } from '../support.ts';
import { ROOMS, roomCards } from './lobby.ts';

const OWN_PROFILE = '**/api/four/GetUser_mine';
const ROOM = '**/api/v2/realtime/room';

const field = (page: Page, name: string) => page.getByRole('textbox', { name });
const isPage = (page: number) => (request: Request) => request.postDataJSON().page === page;

test('a guest browses both sides of the tab, and is asked to log in at a card', async ({ visit }) => {
  const page = await visit({ path: 'about:blank' });
  await refuse(page, ROOMS, '服务繁忙', { when: isPage(2), times: 1 });
  await page.goto('/voice');
  await expect(button(page, '进入峡谷夜话')).toBeVisible();

  // The error box stands above the cards, far from whoever waits for a further page.
  await scrollTo(button(page, '加载失败，请重试'), 2000);
  await button(page, '加载失败，请重试').click();
  await scrollTo(page.getByText('已经到底啦'), 2000);
  await scrollTo(segment(page, '音乐电台'), -2000);

  await refuse(page, ROOMS, '服务繁忙', { times: 1 });
  await segment(page, '音乐电台').click();
  await expect(page.getByRole('alert')).toContainText('服务繁忙');
  await expect(roomCards(page)).toHaveCount(0);
  await expect(page.getByText('暂无可进入的语聊房')).toBeHidden();
  await button(page, '重试').click();
  await expect(roomCards(page)).toHaveCount(6);

  await button(page, '打开搜索').click();
  await field(page, '搜索已加载的房间').fill(' 星野 ');
  await page.keyboard.press('Enter');
  await expect(roomCards(page)).toHaveCount(1);

  const asked = await watchRequests(page, '**/api/games/user_list');
  await segment(page, '电竞师').click();
  await expect(field(page, '搜索电竞师')).toHaveValue('');
  await segment(page, '王者荣耀').click();
  await field(page, '搜索电竞师').fill('云川');
  await button(page, '搜索').click();
  await expect(page.getByRole('button', { name: /的主页$/ })).toHaveText([/云川.*王者荣耀/]);
  expect(asked.at(-1)!.postDataJSON()).toMatchObject({ page: 1, searchKey: '云川', tagsindex: 0 });

  await segment(page, '语聊厅').click();
  await expect(field(page, '搜索已加载的房间')).toHaveValue('星野');
  await button(page, '关闭搜索').click();
  await expect(roomCards(page)).toHaveCount(6);
  await button(page, '进入星野的晚安电台').click();
  await expect(page.getByRole('button', { name: /登录/ })).toBeVisible();
  await expect(page).toHaveURL('/voice');
});

test('two taps open one room, the later, and its card shows that it is being opened', async ({ visit }) => {
  const page = await visit({ as: PLAYER, path: '/voice' });
  const [first, second] = [button(page, '进入峡谷夜话'), button(page, '进入深夜小酒馆')];
  await expect(first).toBeVisible();

  await refuse(page, OWN_PROFILE, '服务繁忙');
  await first.click();
  await expect(page.getByText('服务繁忙')).toBeVisible();
  await page.unroute(OWN_PROFILE);

  const check = await holdReply(page, OWN_PROFILE);
  await pressTwice(first, second);
  await expect(first).toHaveAttribute('aria-busy', 'false');
  await expect(second).toHaveAttribute('aria-busy', 'true');
  check.release();
  await expect(page).toHaveURL('/voice-room?id=102');
});

test('the list of rooms outlives a failed page, drops a late one and repeats no room', async ({ visit }) => {
  const page = await visit({ as: PLAYER, path: 'about:blank' });
  await changeReply(page, ROOMS, ({ data }) => data.data.push({ id: 109, title: '改了名的房间' }), { when: isPage(2) });
  const late = await holdReply(page, ROOMS, { when: isPage(2), times: 1 });
  await refuse(page, ROOMS, '服务繁忙', { when: isPage(2), times: 1 });
  await page.goto('/voice-rooms');

  await expect(button(page, '进入峡谷夜话')).toBeVisible();
  await scrollTo(page.getByRole('alert').filter({ hasText: '服务繁忙' }), 2000);
  // A reader who goes on at the end asks again, though not at once.
  await scrollUntil(page, 2000, () => expect(late.requests).toHaveLength(1));

  await scrollTo(button(page, '进入峡谷夜话'), -2000);
  const refreshed = page.waitForResponse(
    (response) => response.url().endsWith('/rooms') && isPage(1)(response.request()),
  );
  await pull(page);
  await refreshed;
  late.release();

  // Only the second page that is asked for after the refresh has the new name.
  await scrollTo(button(page, '进入改了名的房间'), 200);
  const top = async (name: string) => (await button(page, name).boundingBox())!.y;
  expect(await top('进入改了名的房间')).toBeLessThan(await top('进入下班后的客厅'));
  await scrollTo(button(page, '进入长颈鹿故事会'), 2000);
});

test('a player applies for a room, waits for its review, revises it and goes live', async ({ visit, service }) => {
  const page = await visit({ as: PLAYER, path: '/voice' });
  const pressAndRead = async (name: string, text: string) => {
    await button(page, name).click();
    await expect(page.getByText(text, { exact: true })).toBeVisible();
  };

  await button(page, '开播').click();
  await page.getByRole('button', { name: '房间类别：游戏开黑' }).click();
  await page.getByRole('radio', { name: '音乐电台' }).click();
  await expect(page.getByText('选择房间类别', { exact: true })).toBeHidden();
  await field(page, '房间名称').fill('  ');
  await pressAndRead('立即创建', '请输入房间名称');
  await field(page, '房间名称').fill(' 小满的电台 ');
  await pressAndRead('立即创建', '请输入房间公告');
  await field(page, '房间公告').fill('每晚十点');
  await page.getByRole('radio', { name: '极光' }).click();
  await pressAndRead('立即创建', '请上传房间封面');
  await chooseFiles(button(page, '上传封面'));
  await expect(button(page, '更换封面')).toBeEnabled();

  await refuse(page, `${ROOM}/create`, '名称已被使用', { times: 1 });
  await pressAndRead('立即创建', '名称已被使用');
  const applications = await watchRequests(page, `${ROOM}/create`);
  await pressTwice(button(page, '立即创建'));
  await expect(page).toHaveURL('/voice');
  await pressAndRead('开播', '房间审核中，请耐心等待');
  expect(applications.map((request) => request.postDataJSON())).toMatchObject([
    { room_type_id: '3', background_id: '3', title: '小满的电台', title_sub: '每晚十点' },
  ]);

  service.world.clock.advance(31);
  await changeReply(page, `${ROOM}/manage`, ({ data }) => (data.room.image_key = 'covers/kept.png'));
  const revisions = await watchRequests(page, `${ROOM}/submit-revision`);
  await page.goto('/me/voice-room');
  await field(page, '房间名称').fill('小满的深夜电台');
  await pressAndRead('提交审核', '资料已提交，等待审核');
  expect(revisions[0]!.postDataJSON()).toMatchObject({ title: '小满的深夜电台', image: 'covers/kept.png' });
  await page.goto('/voice');
  await pressAndRead('开播', '房间资料审核中，请耐心等待');

  service.world.clock.advance(31);
  const starts = await loseReply(page, `${ROOM}/start`);
  await pressTwice(button(page, '开播'));
  await expect(page).toHaveURL(/voice-room\?id=\d+/);
  expect(starts).toHaveLength(1);
});

test('"我的房间" shows the room that was applied for from it', async ({ visit, service }) => {
  const { clock, people, voiceRooms } = service.world;
  const page = await visit({ as: PLAYER, path: '/me/voice-room' });
  await button(page, '创建语聊房').click();
  await expect(button(page, '立即创建')).toBeVisible();

  const looks = { title: '小满的电台', notice: '每晚十点', image: '', background: '', type: '音乐电台' };
  voiceRooms.add({ ...looks, owner: people.byMobile(PLAYER)!, appliedAt: clock.now() });
  await page.goBack();
  await expect(page.getByText('房间审核中', { exact: true })).toBeVisible();
  await expect(button(page, '提交审核')).toBeDisabled();
});
