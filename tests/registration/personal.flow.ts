import type { Page } from '@playwright/test';

import { PLAYER } from '../accounts.ts';
import { holdReply, loseReply, loseRequest, pressTwice, watchRequests } from '../mishaps.ts';
import { button } from '../page.ts';
import { expect, test } from '../support.ts';

/** Costs 120: 100 with the player's best coupon. */
const SIGNUP = '/events/personal-signup?tournamentId=339&categoryId=3391';
const SUBMIT = '**/personal-registration/submit';

const agreement = (page: Page) => page.getByRole('checkbox', { name: '我已阅读并同意赛事报名规则与用户协议' });

/** Gives the button that pays. */
async function openConfirmation(page: Page) {
  await agreement(page).check();
  await button(page, '确认报名').click();
  return button(page, '确认支付 100 钻石');
}

test('a player enters, withdraws and enters again, and pays what the page foretold', async ({ visit, service }) => {
  const player = service.world.people.byMobile(PLAYER)!;
  const page = await visit({ as: PLAYER, path: '/events/projects/detail?comp_id=339&category_id=3391' });
  const submits = await watchRequests(page, SUBMIT);
  const quote = await holdReply(page, '**/personal-registration/quote');
  await page.getByRole('button', { name: '立即报名' }).click();
  // Nothing says yet that one can't sign up.
  await expect(button(page, '处理中')).toBeDisabled();
  quote.release();
  await expect(page.getByLabel('预计扣后余额：8788 钻石')).toBeVisible();
  await expect(button(page, '确认报名')).toBeDisabled();

  await page.getByRole('radio', { name: '线下参赛' }).click();
  await expect(page.getByLabel('比赛地点：杭州 · 运河电竞中心')).toBeVisible();
  // Until the other price has been told, the links rest too.
  await expect(agreement(page)).toBeEnabled();
  await page.getByRole('link', { name: '阅读用户协议' }).click();
  await expect(page).toHaveURL(/\/policy-detail/);
  await page.goBack();
  await pressTwice(await openConfirmation(page));
  await expect(page.getByText('报名已提交，审核结果以当前记录为准')).toBeVisible();
  await expect(page.getByLabel('参赛方式：线下参赛')).toBeVisible();
  expect([player.money, submits.length]).toEqual([8788, 1]);

  await button(page, '查看报名详情').click();
  await expect(page.getByText('当前状态已与服务器同步')).toBeVisible();
  await button(page, '进入报名管理').click();
  await expect(page.getByLabel('参赛方式：线下参赛')).toBeVisible();
  await button(page, '撤回报名').click();
  await expect(page.getByText('确认撤回报名？100 钻石退还原付款账户。抵用券退回各持有人')).toBeVisible();
  const slow = await holdReply(page, '**/personal-registration/withdraw');
  await button(page, '确认撤回').click();
  await expect(button(page, '取消')).toBeDisabled();
  // Whoever left now would never hear of a failure.
  await page.goBack();
  await expect(button(page, '取消')).toBeDisabled();
  slow.release();
  await expect(page.getByText('报名已撤回，退款结果已确认')).toBeVisible();
  await expect(page.getByLabel('当前余额：8888 钻石')).toBeVisible();

  await (await openConfirmation(page)).click();
  await expect(page.getByLabel('报名轮次：第 2 次报名')).toBeVisible();
  await button(page, '查看报名详情').click();
  await expect(page.getByText('第 1 次报名 · 已退款')).toBeVisible();
  expect(player.money).toBe(8788);
});

test('lost requests and replies cost once, also over a restart', async ({ visit, service }) => {
  const player = service.world.people.byMobile(PLAYER)!;
  const page = await visit({ as: PLAYER, path: SIGNUP });
  const warning = page.getByText('网络请求失败。请查询原请求，勿重复发起付款。');
  await loseReply(page, SUBMIT);
  await loseRequest(page, SUBMIT, { times: 1 });
  const submits = await watchRequests(page, SUBMIT);

  await (await openConfirmation(page)).click();
  await expect(warning).toBeInViewport();
  await expect(page.getByRole('radio', { name: '线下参赛' })).toBeDisabled();
  await button(page, '查询原报名请求').click();
  await button(page, '确认原请求').click();
  await expect(warning).toBeVisible();

  await page.reload();
  await expect(page.getByRole('heading', { name: '报名账单' })).toBeVisible();
  await button(page, '查询原报名请求').click();
  await expect(page.getByLabel('费用状态：已支付')).toBeVisible();
  expect(submits.map((sent) => sent.postData())).toEqual([submits[0]!.postData(), submits[0]!.postData()]);
  expect(player.money).toBe(8788);

  await loseReply(page, '**/personal-registration/withdraw');
  await button(page, '进入报名管理').click();
  await button(page, '撤回报名').click();
  await button(page, '确认撤回').click();
  await expect(page.getByText('已退款')).toBeVisible();
  await expect(page.getByText('报名已撤回，退款结果已确认')).toBeVisible();
});

test('two tabs on the same confirmation pay once', async ({ visit, service }) => {
  const first = await visit({ as: PLAYER, path: SIGNUP });
  const second = await first.context().newPage();
  await second.goto(SIGNUP);
  const payInFirst = await openConfirmation(first);
  const payInSecond = await openConfirmation(second);
  await payInSecond.click({ trial: true });

  await payInFirst.click();
  await expect(first.getByLabel('费用状态：已支付')).toBeVisible();
  await payInSecond.click();
  await expect(second.getByText('你已报名该项目，请勿重复报名')).toBeVisible();
  await button(second, '确认报名').click();
  await expect(second.getByRole('heading', { name: '报名账单' })).toBeVisible();
  expect(service.world.people.byMobile(PLAYER)!.money).toBe(8788);
});

test('a tab that meets the request of another shows its mode, and both settle it at once', async ({
  visit,
  service,
}) => {
  const first = await visit({ as: PLAYER, path: SIGNUP });
  const second = await first.context().newPage();
  await second.goto(SIGNUP);
  const payInSecond = await openConfirmation(second);
  await first.getByRole('radio', { name: '线下参赛' }).click();
  await loseRequest(first, SUBMIT, { times: 1 });
  await (await openConfirmation(first)).click();
  await button(first, '查询原报名请求').click();

  await payInSecond.click();
  await expect(second.getByRole('radio', { name: '线下参赛' })).toBeChecked();
  await expect(second.getByLabel('参赛方式：线下参赛')).toBeVisible();
  await button(second, '查询原报名请求').click();
  await button(second, '确认原请求').click({ trial: true });
  await Promise.all([first, second].map((tab) => button(tab, '确认原请求').click()));
  for (const tab of [first, second]) await expect(tab.getByLabel('费用状态：已支付')).toBeVisible();
  expect(service.world.people.byMobile(PLAYER)!.money).toBe(8788);
});

test('the way back from a record leads to the signup as it stands now', async ({ visit, service }) => {
  const page = await visit({ as: PLAYER, path: '/events/personal-signup?comp_id=315&category_id=3151' });
  await expect(button(page, '撤回报名')).toBeVisible();
  const signup = service.world.registrations.signups().find(({ project }) => project.id === 3151)!;
  signup.status = 'rejected';

  await button(page, '查看报名详情').click();
  await expect(page.getByText('请联系赛事运营确认驳回原因')).toBeVisible();
  await button(page, '调整并重新报名').click();
  await expect(page.getByText('审核未通过，具体原因请查看报名详情')).toBeVisible();
  await expect(agreement(page)).toBeEnabled();
});
