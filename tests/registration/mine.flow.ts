import { OWNER, PLAYER, TEENAGER } from '../accounts.ts';
import { changeReply, holdReply, loseRequest, pressTwice, queryOf, refuse, watchRequests } from '../mishaps.ts';
import { button, chooseFiles, scrollTo, tab } from '../page.ts';
import { expect, test } from '../support.ts';

const secondPage = { when: (request: Parameters<typeof queryOf>[0]) => queryOf(request).page === '2', times: 1 };

test('a teenager leaves teen mode with its password, and only with it', async ({ visit, service }) => {
  const page = await visit({ as: TEENAGER, path: '/events/my' });
  const sent = await watchRequests(page, '**/set_passmore');
  const password = page.getByPlaceholder('请输入青少年模式密码');
  await expect(page.getByText('暂无已报名赛事')).toBeVisible();
  await button(page, '退出青少年模式').click();

  await password.fill('  ');
  await button(page, '确认').click();
  await expect(page.getByText('请输入青少年模式密码')).toBeVisible();
  await password.fill('4321');
  await button(page, '确认').click();
  await expect(page.getByText(/密码(错误|不正确)/)).toBeVisible();
  await expect(password).toHaveValue('4321');

  await password.fill(' 1234 ');
  await pressTwice(button(page, '确认'));
  await expect(page).toHaveURL('/home');
  await expect(tab(page, '首页')).toBeVisible();
  expect(sent).toHaveLength(2);
  expect(service.world.people.named('阿洛').settings.is_qsn).toBe(0);
});

test('each section fails alone, and looks for news on the way back behind what it shows', async ({
  visit,
  service,
}) => {
  const page = await visit({ as: PLAYER, path: '/policy-detail?id=27&type=pages' });
  await refuse(page, '**/registeredComps?*', '服务繁忙', { times: 1 });
  await changeReply(page, '**/games/cate', ({ data }) => {
    data.push(...[1, 2, 3, 4].map((more) => ({ ...data[0], id: 90 + more })), { ...data[0], id: 99, title: ' ' });
  });
  await page.goto('/events/my');

  await expect(page.getByText('服务繁忙')).toBeVisible();
  await expect(button(page, '王者荣耀游戏详情')).toHaveCount(5);
  await expect(button(page, '游戏详情')).toHaveCount(0);
  await expect(page.getByTestId('pager-dot').filter({ visible: true })).toHaveCount(2);
  await button(page, '重试').click();
  await expect(button(page, /^查看.+赛事详情$/)).toHaveCount(10);

  await button(page, /^编辑.+赛事临时战队$/)
    .first()
    .click();
  await expect(page).toHaveURL(/\/events\/my\/team-edit\?teamId=\d+$/);
  const signup = service.world.registrations.signups().find(({ project }) => project.id === 3151)!;
  signup.status = 'withdrawn';
  const news = await holdReply(page, '**/registeredComps?*');
  await page.goBack();
  await expect.poll(() => news.requests.length).toBe(1);
  await expect(button(page, /^查看新手不慌/)).toBeVisible();
  news.release();
  await expect(button(page, /^查看新手不慌/)).toHaveCount(0);
});

test('a failed further page replaces the tournaments, but is told beneath the participations', async ({ visit }) => {
  const page = await visit({ as: PLAYER, path: '/events/my' });
  const reach = async (name: string) => {
    await scrollTo(button(page, name), 3000);
    return button(page, name);
  };

  await button(page, '全部').click();
  await expect(page.getByText('共 13 场')).toBeVisible();
  await loseRequest(page, '**/registeredComps?*', secondPage);
  await (await reach('查看更多赛事')).click();
  await expect(page.getByText('网络请求失败')).toBeVisible();
  await expect(button(page, /^查看.+赛事详情$/)).toHaveCount(0);
  await button(page, '重试').click();
  await (await reach('查看更多赛事')).click();
  await (await reach('查看木星引力杯 S2赛事详情')).click();
  await expect(page).toHaveURL('/events/detail?tournamentId=338');

  await page.goto('/events/my/platform-squads');
  await loseRequest(page, '**/my-participations?*', secondPage);
  await (await reach('查看更多记录')).click();
  await expect(page.getByText('网络请求失败')).toBeAttached();
  await (await reach('查看更多记录')).click();
  await expect(await reach('查看木星引力杯 S2参赛记录')).toContainText(/第9名.*参赛义务已解除/);
  await expect(page.getByText('网络请求失败')).toHaveCount(0);
});

test('a game record is edited, locked while it is saved, and found again', async ({ visit }) => {
  const page = await visit({ as: OWNER, path: '/events/my' });
  const text = page.getByPlaceholder('请输入战绩说明...');
  await button(page, '棋牌桌游游戏详情').click();
  for (const count of [1, 2]) {
    await chooseFiles(button(page, '上传图片'));
    await expect(button(page, '删除图片')).toHaveCount(count);
  }
  await text.fill('先手必胜');

  const saving = await holdReply(page, '**/saveGameRecord');
  await button(page, '保存战绩').click();
  await expect(text).not.toBeEditable();
  saving.release();
  await pressTwice(button(page, '确定'));
  await expect(page).toHaveURL('/events/my');

  await button(page, '棋牌桌游游戏详情').click();
  await expect(text).toHaveValue('先手必胜');
  await expect(button(page, '删除图片')).toHaveCount(2);
});
