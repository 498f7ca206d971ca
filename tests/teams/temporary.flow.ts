import { COMPANION, PLAYER } from '../accounts.ts';
import { holdReply, loseRequest, pressTwice, queryOf, refuse, watchRequests } from '../mishaps.ts';
import { button, chooseFiles, press } from '../page.ts';
import { expect, openInPlace, test } from '../support.ts';

const DETAIL = '**/api/tournament/teamDetail?*';
const CREATE = '**/api/tournament/createTeam';
const UPLOAD = '**/api/user/up_img';

const teamPage = (id: number) => `/events/my/team-edit?teamId=${id}`;

test('two people make a team of two and hand it in', async ({ visit }) => {
  const captain = await visit({ as: PLAYER, path: '/events/team-create?tournamentId=311' });
  await captain.clock.install();
  await captain.getByRole('radio', { name: '灵狐' }).click();
  await captain.getByLabel('临时战队名称').fill(' 家 ');
  const project = captain.getByRole('checkbox', { name: /家庭双人组.*队伍人数：2.*报名中/ });
  await project.click();
  await captain.getByRole('radio', { name: '王者荣耀' }).click();
  await expect(project).not.toBeChecked();
  await project.click();

  const agreement = captain.getByRole('checkbox', { name: '阅读赛事规则后手动勾选' });
  await button(captain, '查看赛事规则').click();
  await expect(captain.getByRole('button', { name: /我已熟知（\ds）/ })).toBeDisabled();
  // The drawer grows once the rules have their height, and would carry its button away from under the press.
  await expect.poll(() => captain.getByTitle('图文内容').evaluate((rules) => rules.clientHeight)).toBeGreaterThan(400);
  await button(captain, '关闭赛事规则').last().click();
  await expect(agreement).toBeDisabled();
  await expect(button(captain, '创建赛事临时战队')).toBeDisabled();
  await button(captain, '查看赛事规则').click();
  const understood = button(captain, '我已熟知赛事规则');
  while (!(await understood.isVisible())) await captain.clock.runFor(1000);
  await understood.click();
  await agreement.click();

  // The form outlasts a refusal, also when the back key is pressed once too often.
  await refuse(captain, CREATE, '队名已被使用', { times: 1 });
  await button(captain, '创建赛事临时战队').click();
  await button(captain, 'OK').click({ trial: true });
  await expect(async () => {
    await captain.keyboard.press('Escape');
    await captain.keyboard.press('Escape');
    await expect(captain.getByText('队名已被使用')).toBeHidden({ timeout: 1000 });
  }).toPass();

  const created = await watchRequests(captain, CREATE);
  await pressTwice(button(captain, '创建赛事临时战队'));
  await expect(captain.getByText('创建成功', { exact: true })).toBeVisible();
  expect(created.map((request) => request.postDataJSON())).toEqual([
    {
      comp_id: '311',
      category_ids: '3111',
      team_logo: expect.stringContaining('/crest/3.svg'),
      team_name: '家',
      team_intro: '',
    },
  ]);
  await button(captain, 'OK').click();
  await expect(captain).toHaveURL('/events/projects?comp_id=311');

  const friend = await visit({ as: COMPANION, path: teamPage(6) });
  await pressTwice(button(friend, '申请加入'));
  await expect(friend.getByText('申请已提交', { exact: true })).toBeVisible();
  await expect(friend.getByText('申请待审核')).toBeVisible();

  await openInPlace(captain, teamPage(6));
  await button(captain, '查看云川战绩').click();
  await expect(captain.getByText('战绩说明')).toBeVisible();
  await button(captain, '关闭').click();
  await refuse(captain, '**/api/tournament/reviewTeamMember', '稍后再来', { times: 1 });
  await button(captain, '同意').click();
  await button(captain, '通过').click();
  await expect(captain.getByText('稍后再来')).toBeVisible();
  await pressTwice(button(captain, '重试'));
  await expect(captain.getByText('2/2', { exact: true })).toBeVisible();

  const loads = await watchRequests(captain, DETAIL);
  const slow = await holdReply(captain, '**/api/tournament/submitTeamAudit');
  await press(captain, '提交报名资格审核', '踢出');
  await expect(button(captain.getByRole('dialog'), '踢出')).toBeDisabled();
  slow.release();
  await expect(captain.getByText('报名资格审核已提交，请等待赛事方审核')).toBeVisible();
  await press(captain, '知道了', '取消');
  expect(loads).toHaveLength(0);
  await button(captain, '撤回报名资格审核').click();
  await button(captain, '知道了').click();
  await expect(button(captain, '提交报名资格审核')).toBeVisible();

  await friend.reload();
  await button(friend, '退出战队').click();
  await button(friend, '退出').click();
  await expect(friend).toHaveURL('/events/my');
});

test('logos that were lost can be asked for again, and the form keeps its place and its text', async ({ visit }) => {
  const page = await visit({ as: PLAYER, path: '/events' });
  await loseRequest(page, '**/api/tournament/teamLogos', { times: 1 });
  await openInPlace(page, '/events/team-create?tournamentId=311');
  const name = page.getByLabel('临时战队名称');
  await name.fill('家');
  const place = await name.boundingBox();
  await button(page, '重试').click();
  await expect(page.getByRole('radio', { name: '灵狐' })).toBeVisible();
  await expect(name).toHaveValue('家');
  expect(await name.boundingBox()).toEqual(place);
});

test('a logo belongs to the form it was picked in, and a failed upload costs none', async ({ visit, service }) => {
  const page = await visit({ as: PLAYER, path: teamPage(1) });
  const team = service.world.temporaryTeams.byId(1)!;
  const { logo } = team;

  const slow = await holdReply(page, UPLOAD);
  await button(page, '编辑战队资料').click();
  await chooseFiles(button(page, '选择战队头像'));
  await expect(button(page, '保存')).toBeDisabled();
  await button(page, '取消').click();
  await button(page, '编辑战队资料').click();
  const late = page.waitForResponse(UPLOAD);
  slow.release();
  expect((await (await late).json()).data.file).toContain('/uploads/');

  await refuse(page, UPLOAD, '图片太大了', { times: 1 });
  await chooseFiles(button(page, '选择战队头像'));
  await expect(page.getByText('图片太大了')).toBeVisible();
  await page.getByLabel('战队名称').fill('周末也加班');
  // The team is read before the save, and again after it.
  let reads = 0;
  await loseRequest(page, DETAIL, { when: () => ++reads === 2 });
  await button(page, '保存').click();
  await expect(page.getByText('周末也加班')).toBeVisible();
  expect(team.logo).toBe(logo);

  await button(page, '编辑战队资料').click();
  await expect(page.getByLabel('战队名称')).toHaveValue('周末也加班');
  await press(page, '取消', '重试');
  await expect(button(page, '踢出').first()).toBeVisible();
  await button(page, '编辑战队资料').click();
  await chooseFiles(button(page, '选择战队头像'));
  await expect(page.locator('img[src*="/uploads/"]')).toBeVisible();
  await button(page, '保存').click();
  await expect.poll(() => team.logo).toMatch(/^\/uploads\//);
});

test('nothing of one team stays for the next', async ({ visit }) => {
  const page = await visit({ as: PLAYER, path: teamPage(1) });
  await button(page, '编辑战队资料').click();
  const second = await holdReply(page, DETAIL, { when: (request) => queryOf(request).team_id === '2' });
  await openInPlace(page, teamPage(2));
  await expect(page.getByText('队员信息加载中')).toBeVisible();
  await expect(page.getByText('周末不加班')).toBeHidden();
  await expect(button(page, '保存')).toBeHidden();

  await openInPlace(page, teamPage(3));
  await expect(button(page, '退出战队')).toBeVisible();
  second.release();
  await expect(button(page, '查看鹿鸣战绩')).toBeDisabled();
  await expect(page.getByText('凌晨三点的峡谷')).toBeHidden();
  // A short intro, but of two lines.
  await expect(button(page, '查看完整战队简介')).toBeVisible();
});

test('an applicant without a verified name is led to the verification', async ({ visit, service }) => {
  service.world.people.byMobile(PLAYER)!.settings.is_renzheng = 0;
  const page = await visit({ as: PLAYER, path: teamPage(5) });
  await button(page, '申请加入').click();
  await expect(page.getByText('申请失败')).toBeVisible();
  await button(page, 'OK').click();
  await expect(page).toHaveURL('/me/verification');
});
