import type { Page } from '@playwright/test';

import { COMPANION, PLAYER } from '../accounts.ts';
import { changeReply, holdReply, loseReply, loseRequest, pressTwice, refuse, watchRequests } from '../mishaps.ts';
import { button, chooseFiles, fillFields, press, scrollTo, signIn, tab } from '../page.ts';
import { expect, openInPlace, pull, test } from '../support.ts';

const NEWCOMER = '13700000077';
const PROFILE = '**/api/four/GetUser_mine';
const SAVE_SETTING = '**/api/user/set_passmore*';
const DELETE = '**/api/user/deluser';
const SETTINGS = '**/api/user/setindex';
const VERIFICATION = '**/api/user/renzheng_info';

const row = (page: Page, name: string) => page.getByRole('button', { name });
const stored = (page: Page, key: string) => page.evaluate((name) => localStorage.getItem(name), key);

async function logOut(page: Page) {
  await button(page, '退出登录').click();
  await button(page, '退出').click();
  await expect(page).toHaveURL(/\/login$/);
}

async function fillApplication(page: Page) {
  await page.getByLabel('姓名').fill('林小舟');
  await page.getByLabel('身份证号').fill('33010620000101001x');
}

async function apply(page: Page) {
  await fillApplication(page);
  await expect(button(page, '提交审核')).toBeDisabled();
  await chooseFiles(button(page, '上传身份证正面'));
  await pressTwice(button(page, '提交审核'));
  await expect(page.getByText('审核中')).toBeVisible();
}

test('a new number makes itself at home, finds it all again, and deletes the account', async ({ visit, service }) => {
  const { people, smsCodes, clock } = service.world;
  const page = await visit({ path: '/login' });
  await signIn(page, smsCodes, NEWCOMER);
  await tab(page, '我的').click();
  await button(page, '编辑资料').click();
  await expect(page.getByLabel('昵称')).toHaveValue(people.byMobile(NEWCOMER)!.nickname);
  await page.getByLabel('昵称').fill('一叶小舟');
  await button(page, '保存').click();
  await button(page, '确定').click();

  await row(page, '我的装扮').click();
  await page.getByRole('tab', { name: '头像框' }).click();
  await row(page, '星河入梦').click();
  await button(page, '确认购买').click();
  await expect(button(page, '取消')).toBeHidden();
  await row(page, '星河入梦').click();
  await button(page, '确认使用').click();
  await expect(button(page, '取消')).toBeHidden();
  await page.goBack();
  const frame = page.locator('img[src*="/frame/0.svg"]').filter({ visible: true });
  await expect(frame).toBeVisible();

  await button(page, '打开设置').click();
  await row(page, '实名认证 未认证').click();
  const applications = await watchRequests(page, '**/api/user/renzheng_pass');
  await apply(page);
  expect(applications).toHaveLength(1);
  clock.advance(20);
  await page.goBack();
  await expect(row(page, '实名认证 已认证')).toBeVisible();

  await button(page, '修改密码').click();
  await page.getByPlaceholder('请输入新密码').fill(' new-secret ');
  await button(page, '提交').click();
  await button(page, '知道了').click();
  expect(people.byMobile(NEWCOMER)!.password).toBe('new-secret');
  // Whoever moves on at once is not thrown back when the dialog has gone and returns the focus.
  await button(page, '退出登录').hover();
  await expect(button(page, '知道了')).toBeHidden();
  await expect(button(page, '退出登录')).toBeInViewport();
  await logOut(page);

  await signIn(page, smsCodes, NEWCOMER);
  await tab(page, '我的').click();
  await expect(page.getByText('一叶小舟').last()).toBeVisible();
  await expect(page.getByText('余额 40')).toBeVisible();
  await expect(frame).toBeVisible();
  await button(page, '打开设置').click();
  await expect(row(page, '实名认证 已认证')).toBeVisible();

  await button(page, '账号注销').click();
  await refuse(page, DELETE, '还有未完成的订单', { times: 1 });
  await button(page, '确认注销').click();
  await expect(page.getByText('还有未完成的订单')).toBeVisible();
  await button(page, '知道了').click();
  await loseRequest(page, DELETE, { times: 1 });
  await button(page, '确认注销').click();
  await expect(page.getByText('网络请求失败', { exact: true })).toBeVisible();
  await button(page, '知道了').click();
  // A login that lapses is no deletion either.
  await refuse(page, SETTINGS, '登录已过期');
  await button(page, '确认注销').click();
  await page.getByRole('dialog', { name: '登录后查看' }).waitFor();
  await page.unroute(SETTINGS);
  await page.goBack();
  await button(page, '知道了').click();
  const deletions = await loseReply(page, DELETE, { times: 1 });
  await loseRequest(page, SETTINGS, { when: () => deletions.length > 0, times: 1 });
  await press(page, '确认注销', '知道了', '确认注销');
  await expect(page).toHaveURL(/\/login$/);
  expect(people.byMobile(NEWCOMER)).toBeNull();
  expect(await stored(page, 'talvo_session')).toBeNull();
});

test('nothing of an account outlives its log-out: no late reply, no way back', async ({ visit, service }) => {
  const page = await visit({ as: PLAYER, path: '/me' });
  const traces = page.getByText(new RegExp(`小满不打野|${PLAYER}`));
  await expect(button(page, '编辑资料')).toBeVisible();
  await tab(page, '首页').click();
  const late = await holdReply(page, PROFILE, { times: 1 });
  await tab(page, '我的').click();
  await expect.poll(() => late.requests.length).toBe(1);
  await row(page, '我的装扮').click();
  await row(page, '开黑时刻').click();
  const balance = await holdReply(page, '**/api/gift/shopclass', { times: 1 });
  await button(page, '确认购买').click();
  await expect.poll(() => balance.requests.length).toBe(1);
  await openInPlace(page, '/me/settings');
  await logOut(page);
  await expect(traces).toHaveCount(0);

  await signIn(page, service.world.smsCodes, COMPANION);
  await tab(page, '我的').click();
  late.release();
  balance.release();
  await expect(page.getByText('余额 3260')).toBeVisible();
  await row(page, '我的装扮').click();
  await expect(row(page, '开黑时刻')).toBeVisible();
  // A purchase of the account before, taken for hers, would open the bag.
  await page.waitForLoadState('networkidle');
  await expect(button(page, '打开背包')).toBeVisible();
  // Back through all that the browser remembers of the client.
  while (page.url().startsWith('http')) {
    await expect(tab(page, '我的').or(button(page, '返回')).first()).toBeVisible();
    await expect(traces).toHaveCount(0);
    await page.goBack();
  }
});

test('a deletion that the phone fails to finish is retried, and never sent again', async ({ visit }) => {
  const page = await visit({ as: PLAYER, path: '/me/settings' });
  const deletions = await watchRequests(page, DELETE);
  await button(page, '账号注销').click();
  await page.evaluate(() => {
    const { removeItem } = Storage.prototype;
    Storage.prototype.removeItem = () => {
      throw new Error('locked');
    };
    addEventListener('unlock', () => (Storage.prototype.removeItem = removeItem));
  });
  await pressTwice(button(page, '确认注销'));
  await expect(page.getByText('账号已注销，本地状态清理未完成，请重试')).toBeVisible();
  await expect(button(page, '取消')).toBeDisabled();
  await page.keyboard.press('Escape');

  await page.evaluate(() => dispatchEvent(new Event('unlock')));
  await button(page, '重试').click();
  await expect(page).toHaveURL(/\/login$/);
  expect(deletions).toHaveLength(1);

  await page.goBack();
  await expect(tab(page, '我的')).toBeVisible();
  await expect(page.getByText('账号操作')).toHaveCount(0);
});

test('each switch is busy and taken back by itself; teen mode leads to the events', async ({ visit, service }) => {
  const { settings } = service.world.people.byMobile(PLAYER)!;
  const page = await visit({ as: PLAYER, path: '/me/settings' });
  const toggle = (name: string) => page.getByRole('switch', { name });

  const slow = await holdReply(page, SAVE_SETTING, { times: 1 });
  await toggle('允许查看我的关注').click();
  await expect.poll(() => settings.is_see_follow).toBe(1);
  await refuse(page, SAVE_SETTING, '稍后再来', { times: 1 });
  await toggle('推送通知').click();
  await button(page, '知道了').click();
  await expect(toggle('推送通知')).toBeChecked();
  await expect(toggle('允许查看我的关注')).toBeDisabled();
  slow.release();
  await expect(toggle('允许查看我的关注')).toBeEnabled();
  await expect(toggle('允许查看我的关注')).not.toBeChecked();

  await toggle('青少年模式').click();
  for (const [password, mistake] of [
    ['123', '请输入4到6位数字密码'],
    ['1234', '两次输入的密码不一致'],
  ] as const) {
    await page.getByPlaceholder('请设置4到6位数字密码').fill(password);
    await button(page, '确认').click();
    await expect(page.getByText(mistake)).toBeVisible();
  }
  await page.getByPlaceholder('请再次输入密码').fill('1234');
  await button(page, '确认').click();
  await expect(page).toHaveURL(/\/events$/);
  expect(await stored(page, 'is_qsn')).toBe('1');
});

test('a real-name application is withdrawn once, and made anew; an odd status offers a reload', async ({
  visit,
  service,
}) => {
  service.world.people.byMobile(PLAYER)!.settings.is_renzheng = 0;
  const page = await visit({ as: PLAYER, path: '/me' });
  await changeReply(page, VERIFICATION, ({ data }) => (data.status = 'abc'), { times: 1 });
  await button(page, '打开设置').click();
  await row(page, '实名认证').click();
  await expect(page.getByText('认证状态异常')).toBeVisible();
  await button(page, '重新加载').click();

  // Refused only when its page has been left and opened again.
  await fillFields(page, { 姓名: '林小舟', 身份证号: '33' });
  await chooseFiles(button(page, '上传身份证正面'));
  const late = await holdReply(page, '**/api/user/renzheng_pass', { times: 1 });
  await button(page, '提交审核').click();
  await expect.poll(() => late.requests.length).toBe(1);
  await page.goBack();
  await row(page, '实名认证').click();
  await expect(page.getByLabel('姓名')).toHaveValue('');
  await late.release();
  await expect(page.getByText('请填写正确的身份证号')).toBeVisible();
  await apply(page);

  const withdrawals = await watchRequests(page, '**/api/user/renzheng_del');
  await pressTwice(button(page, '撤回申请'));
  await button(page, '知道了').click();
  expect(withdrawals).toHaveLength(1);
  await button(page, '重新提交').click();
  await expect(page.getByLabel('姓名')).toHaveValue('');

  // So slow that the review has ended by the time the answer is given up.
  const lost = await loseReply(page, '**/api/user/renzheng_pass');
  await changeReply(page, VERIFICATION, ({ data }) => (data.status = 1), { when: () => lost.length > 0 });
  await fillApplication(page);
  await chooseFiles(button(page, '上传身份证正面'));
  await button(page, '提交审核').click();
  await expect(page.getByText('恭喜您，认证已通过')).toBeVisible();
  await expect(page.getByText('网络请求失败')).toBeHidden();
});

test('a cut connection passes for neither an application nor a withdrawal', async ({ visit, service }) => {
  service.world.people.byMobile(PLAYER)!.settings.is_renzheng = 0;
  const page = await visit({ as: PLAYER, path: '/me' });
  await changeReply(page, VERIFICATION, ({ data }) => (data.status = 3));
  await loseRequest(page, VERIFICATION, { times: 1 });
  await page.goto('/me/verification');
  await button(page, '重新加载').click();
  await button(page, '重新提交').click();
  async function pressWhileCut(name: string, call: string) {
    await loseRequest(page, call, { times: 1 });
    await button(page, name).click();
    await expect(page.getByText('网络请求失败').last()).toBeVisible();
    await expect(button(page, name)).toBeEnabled();
  }

  await fillApplication(page);
  await chooseFiles(button(page, '上传身份证正面'));
  await pressWhileCut('提交审核', '**/api/user/renzheng_pass');
  await expect(page.getByLabel('姓名')).toHaveValue('林小舟');

  await page.unroute(VERIFICATION);
  await button(page, '提交审核').click();
  await pressWhileCut('撤回申请', '**/api/user/renzheng_del');

  await changeReply(page, VERIFICATION, ({ data }) => Object.assign(data, { status: 3, body: '照片不清楚' }));
  await refuse(page, '**/api/user/renzheng_del', '没有可撤回的申请');
  await button(page, '撤回申请').click();
  await expect(page.getByText('拒绝理由：照片不清楚')).toBeVisible();
  await expect(page.getByText('撤回成功')).toBeHidden();
});

test('follows and blacklist are paged; an unblock shows in spite of a running load, and takes nobody else', async ({
  visit,
}) => {
  const page = await visit({ as: PLAYER, path: '/me' });
  await page.getByRole('button', { name: /^(\d+ ?)?关注/ }).click();
  await scrollTo(row(page, '橙子味晚风'), 600);
  await row(page, '橙子味晚风').click();
  await expect(page).toHaveURL(/user-profile\?id=/);

  await page.goto('/me/blacklist');
  const unblock = button(page, '解除 账号回收 的黑名单');
  await expect(unblock).toBeVisible();
  const stale = await holdReply(page, '**/api/user/blacklist/list', { times: 1 });
  await pull(page);
  await expect.poll(() => stale.requests.length).toBe(1);
  const removals = await watchRequests(page, '**/api/user/blacklist/remove');
  await unblock.click();
  await pressTwice(button(page, '确定解除'));
  await expect(page.getByText('已解除拉黑').first()).toBeVisible();
  stale.release();
  await expect(unblock).toBeHidden();
  expect(removals).toHaveLength(1);

  const last = button(page, '解除 低价代练 的黑名单');
  await scrollTo(last, 600);
  await last.click();
  await loseReply(page, '**/api/user/blacklist/remove', { times: 1 });
  await button(page, '确定解除').click();
  await expect(page.getByText('已解除拉黑').first()).toBeVisible();
  await expect(last).toBeHidden();
  await scrollTo(page.getByText('没有更多黑名单用户'), 600);
  const first = button(page, '解除 路过踩一脚 的黑名单');
  await scrollTo(first, -600);
  await first.click();
  await button(page, '确定解除').click();
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await expect(button(page, '解除 阴阳大师 的黑名单')).toBeInViewport();
});
