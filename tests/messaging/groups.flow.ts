import type { Page } from '@playwright/test';

import { COMPANION, PLAYER } from '../accounts.ts';
import { holdReply, loseReply, loseRequest, pressTwice, refuse, watchRequests } from '../mishaps.ts';
import { button, chooseFiles, draw, hear, scrollTo } from '../page.ts';
import { expect, test } from '../support.ts';
import { holdLine, rowsOf, say } from './chat.ts';

const call = (name: string) => `**/realtime/group/${name}`;
const member = (page: Page, name: string) => page.getByTestId('member').filter({ hasText: name });
const groupRow = (page: Page, name: string) => page.getByRole('button', { name: new RegExp(`${name}.*群号`) });

async function search(page: Page, keyword: string) {
  await page.getByPlaceholder('输入群号或群名称').fill(keyword);
  await button(page, '搜索').click();
}

test('one founds a group; another finds it, is let in, talks and is removed', async ({ visit, service }) => {
  const owner = await visit({ as: PLAYER, path: '/messages/group-discover' });
  await button(owner, '创建群组').click();
  const submit = button(owner, '提交创建');
  for (const [label, text] of Object.entries({ 群名称: ' 夜猫子车队 ', 群介绍: '十点发车' })) {
    await submit.click();
    await expect(owner.getByText(`请输入${label}`)).toBeVisible();
    await owner.getByLabel(label, { exact: true }).fill(text);
  }
  await submit.click();
  await expect(owner.getByText('请上传群头像')).toBeVisible();
  await chooseFiles(owner.getByText('上传头像'), 'assets/images/login-hero.png');
  await expect(owner.getByText('更换头像')).toBeVisible();

  await refuse(owner, call('create'), '请稍后再试', { times: 1 });
  const uploads = await watchRequests(owner, '**/up_img');
  await submit.click();
  await expect(owner.getByText('请稍后再试')).toBeVisible();
  // The answer is lost, and so is the first look at what became of it.
  await loseReply(owner, call('create'), { times: 1 });
  await loseRequest(owner, call('discover'), { when: () => service.world.groups.all.at(-1)!.title === '夜猫子车队' });
  await pressTwice(submit);
  await expect(owner.getByText('网络请求失败，申请可能已经提交，请核对后再试')).toBeVisible();
  await owner.unroute(call('discover'));
  await submit.click();
  await expect(owner.getByText('申请成功，等待审核')).toBeVisible();
  expect(uploads).toHaveLength(2);

  await search(owner, '夜猫子');
  await expect(groupRow(owner, '夜猫子车队')).toHaveCount(1);
  await groupRow(owner, '夜猫子车队').click();
  await expect(button(owner, '群管理')).toBeVisible();
  service.world.clock.advance(15);
  await expect(button(owner, '进入群聊')).toBeEnabled();
  await button(owner, '群管理').click();
  await expect(owner.getByText('暂无待审核申请')).toBeVisible();

  const guest = await visit({ as: COMPANION });
  const line = await holdLine(guest);
  await guest.goto('/messages/group-discover');
  await search(guest, ' 夜猫子 ');
  await groupRow(guest, '夜猫子车队').click();
  await button(guest, '申请加入').click();
  await expect(button(guest, '等待群主审核')).toBeDisabled();

  await expect(owner.getByRole('tab', { name: '待审核 1' })).toBeVisible();
  const reviews = await watchRequests(owner, call('member-review'));
  // The guest can't hear of it.
  await line.cut();
  await pressTwice(button(owner, '同意'), button(owner, '拒绝'));
  await expect(owner.getByText('已同意入群')).toBeVisible();
  line.restore();
  await button(owner, '返回').click();

  for (const page of [guest, owner]) {
    await button(page, '进入群聊').click();
    await expect(page.getByText('还没有聊天记录')).toBeVisible();
  }
  await say(guest, '我来了');
  await expect(rowsOf(owner)).toHaveText([/云川我来了/]);
  await say(owner, '欢迎');
  // The list's rows stand in the page in any order.
  const said = async (page: Page) =>
    (
      await rowsOf(page)
        .getByText(/我来了|欢迎/)
        .allTextContents()
    ).sort();
  for (const page of [guest, owner]) await expect.poll(() => said(page)).toEqual(['我来了', '欢迎']);
  await guest.reload();
  await expect.poll(() => said(guest)).toEqual(['我来了', '欢迎']);

  await button(owner, '群资料').click();
  await button(owner, '群管理').click();
  await owner.getByRole('tab', { name: '成员' }).click();
  await expect(member(owner, '小满不打野').getByRole('button')).toHaveCount(0);
  // Unless told otherwise, the test's browser cancels the question.
  await button(owner, '踢出').click();
  expect(reviews).toHaveLength(1);
  owner.once('dialog', (dialog) => dialog.accept());
  // The word goes again soon: whoever waits for it must look while the press still runs.
  await Promise.all([expect(guest.getByText('你已被移出该群聊')).toBeVisible(), button(owner, '踢出').click()]);
  await expect(guest).toHaveURL(/\/messages$/);
  await expect(member(owner, '云川')).toBeHidden();
});

test('discovery pages, drops the rows of a failed search, and an open group is joined at once', async ({ visit }) => {
  const page = await visit({ as: PLAYER, path: '/messages/group-discover' });
  await expect(groupRow(page, '周末水友赛交流群')).toContainText('已加入');
  await scrollTo(page.getByText('游戏音乐台'), 900);

  await refuse(page, call('discover'), '搜索繁忙', { times: 1 });
  await search(page, '新手');
  await expect(page.getByText('搜索繁忙')).toBeVisible();
  await expect(page.getByText(/群号 \d|没有找到/)).toHaveCount(0);

  await search(page, '新手');
  await groupRow(page, '新手不慌').click();
  await refuse(page, call('join'), '群已满员', { times: 1 });
  await button(page, '加入群聊').click();
  await expect(page.getByText('群已满员')).toBeVisible();
  await button(page, '加入群聊').click();
  await expect(rowsOf(page)).toHaveText([/欢迎新朋友/]);
  await page.goBack();
  await expect(groupRow(page, '新手不慌')).toContainText('已加入');
});

test('a group chat goes back to its first message, and a new one brings the reader to the end', async ({
  visit,
  service,
}) => {
  const { groups, people } = service.world;
  const page = await visit({ as: PLAYER, path: '/messages/group-chat?room_id=6001' });
  await expect(page.getByText('线下观赛位还有六个')).toBeInViewport();
  people.byMobile(PLAYER)!.nickname = '小满改名了';
  await say(page, '我叫什么');
  await expect(rowsOf(page).filter({ hasText: '我叫什么' })).toContainText('小满改名了');
  await scrollTo(page.getByText('无历史消息'), -900);
  await expect(page.getByText('第一轮的房间开好了')).toHaveCount(1);

  groups.send(groups.byId(6001)!, people.named('青柠'), { content: '开赛啦' });
  await expect(page.getByText('开赛啦')).toBeInViewport();
});

test("only the owner manages members, and a tab never shows the other tab's rows", async ({ visit }) => {
  const page = await visit({ as: PLAYER, path: '/messages/group-manage?group_id=6002' });
  await expect(page.getByText('只有群主可以管理成员')).toBeVisible();
  await expect(page.getByText('暂无待审核申请')).toBeHidden();

  await page.goto('/messages/group-manage?group_id=6001');
  await expect(member(page, '橘子海')).toBeVisible();
  await loseRequest(page, call('members'), { times: 1 });
  await page.getByRole('tab', { name: '成员' }).click();
  await expect(page.getByText('网络请求失败')).toBeVisible();
  await expect(page.getByTestId('member')).toHaveCount(0);
  await button(page, '重试').click();
  await expect(member(page, '云川')).toBeVisible();

  await page.getByRole('tab', { name: '待审核' }).click();
  const review = await holdReply(page, call('member-review'));
  await member(page, '橘子海').getByRole('button', { name: '拒绝' }).click();
  await page.getByRole('tab', { name: '成员' }).click();
  await expect(member(page, '云川')).toBeVisible();
  const reload = page.waitForRequest(call('members'));
  review.release();
  expect((await reload).postDataJSON()).toMatchObject({ scope: 'active' });
  await expect(page.getByText('已拒绝申请')).toBeVisible();
});

test('whoever is removed from a group keeps what lies over its chat', async ({ visit, service }) => {
  const group = service.world.groups.byId(6001)!;
  const page = await visit({ as: COMPANION });
  let frames = '';
  page.on('websocket', (socket) => socket.on('framereceived', ({ payload }) => (frames += String(payload))));
  await page.goto('/messages/group-chat?group_id=6001');
  await button(page, '查看对方主页').last().click();
  await button(page, '私聊').click();
  const draft = page.getByRole('textbox').and(page.locator(':visible'));
  await draft.fill('写到一半');

  const member = group.members.find(({ person }) => person.mobile === COMPANION)!;
  group.members.splice(group.members.indexOf(member), 1);
  service.world.groups.tellOfChange(group, member, 'kick');
  await expect.poll(() => frames).toContain('"kick"');
  await draw(page);
  await expect(draft).toHaveValue('写到一半');
  await page.goBack();
  await page.goBack();
  await hear(page, '你已被移出该群聊');
  await expect(page).toHaveURL(/\/messages$/);
});
