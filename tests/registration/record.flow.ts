import { COMPANION, PLAYER } from '../accounts.ts';
import { changeReply, holdReply, loseRequest, refuse } from '../mishaps.ts';
import { button } from '../page.ts';
import { expect, test } from '../support.ts';

const LIST = '**/registration-list?*';
const REJECTED = 'squadId=80017&categoryId=3061&tournamentId=306';

test('a system notice leads to its registration, on to where that is managed, and back', async ({ visit }) => {
  const NOTICES = '/messages/detail?type=2';
  const page = await visit({ as: PLAYER, path: NOTICES });
  const open = (project: string) =>
    button(page, new RegExp(`报名已提交：${project}`))
      .first()
      .click();

  await open('王者荣耀 个人赛');
  await expect(page.getByLabel('报名费用：8 钻石')).toBeVisible();
  await page.goBack();

  await open('无畏契约 5v5 战队赛');
  await button(page, '修改名单并重新报名').click();
  await expect(page).toHaveURL('/events/squad-signup?tournamentId=306&categoryId=3061');
  await button(page, '返回').click();
  await expect(page).toHaveURL(NOTICES);
});

test('a rejected squad tells why, and only its captain is offered another try', async ({ visit }) => {
  const path = `/events/registration-detail?${REJECTED}`;
  const member = await visit({ as: COMPANION, path });
  await expect(member.getByText('本项目仅限女性选手参加，请调整名单。')).toBeVisible();
  await expect(button(member, '进入报名管理')).toBeVisible();

  const captain = await visit({ as: PLAYER, path: '/policy-detail?id=27&type=pages' });
  await loseRequest(captain, LIST, { times: 1 });
  await captain.goto(path);
  await expect(captain.getByText('报名详情暂不可用')).toBeVisible();
  const record = await holdReply(captain, LIST, { times: 1 });
  await button(captain, '重新加载').click();
  await expect(captain.getByText('正在读取报名')).toBeVisible();
  // The record finds its room, and moves nothing.
  await expect(button(captain, '进入报名管理')).not.toBeInViewport();
  record.release();
  await expect(captain.getByText('已退还 40 钻石')).toBeVisible();
  await button(captain, '修改名单并重新报名').click();
  await expect(captain).toHaveURL('/events/squad-signup?tournamentId=306&categoryId=3061');
});

test('the success page takes the fee from the service alone', async ({ visit }) => {
  const members = JSON.stringify([null, { user_id: 1, nickname: '胜率100%' }]);
  const query = new URLSearchParams({ amount: '1', submittedAt: 'soon', members: encodeURIComponent(members) });
  const page = await visit({ as: PLAYER, path: '/policy-detail?id=27&type=pages' });
  await refuse(page, LIST, '服务繁忙，请稍后再试', { times: 1 });
  await page.goto(`/events/registration-success?squadId=80011&categoryId=3141&tournamentId=314&${query}`);
  await expect(page.getByText('胜率100%')).toBeVisible();
  await expect(page.getByLabel('报名费用：费用待确认')).toBeVisible();
  await expect(page.getByLabel('报名时间：请查看报名详情')).toBeVisible();

  await button(page, '查看报名详情').click();
  await expect(page.getByText('报名审核通过')).toBeVisible();
  await page.goBack();
  await expect(page.getByLabel('报名费用：100 钻石')).toBeVisible();
  await expect(page.getByText('参赛成员 (5人)')).toBeVisible();
});

test('rules that are empty say so, rules that did not come are a failure', async ({ visit }) => {
  const page = await visit({ as: PLAYER, path: '/events/signup?comp_id=302&category_id=3024' });
  await expect(page).toHaveURL('/events/projects/detail?comp_id=302&category_id=3024');

  const rules = [null, ''];
  await changeReply(page, '**/bootstrap?*', ({ data }) => (data.info.rule_text = rules.shift()));
  await page.goto('/events/signup-rules?tournamentId=302&categoryId=3024');
  await expect(page.getByText('赛事规则资料暂不可用，请稍后重试')).toBeVisible();
  await button(page, '重新加载').click();
  await expect(page.getByText('整场赛事暂未配置通用规则')).toBeVisible();
});
