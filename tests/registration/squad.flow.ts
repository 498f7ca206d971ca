import type { Page } from '@playwright/test';

import { COMPANION, PLAYER } from '../accounts.ts';
import { holdReply, loseReply, loseRequest, pressTwice, watchRequests } from '../mishaps.ts';
import { button, shown } from '../page.ts';
import { expect, openInPlace, test } from '../support.ts';

/** Three against three, for 300 diamonds a squad. */
const SIGNUP = '/events/squad-signup?tournamentId=339&categoryId=3392';
const SUBMIT = '**/squad/submit-registration';
const BALANCE = 8888;

const agreement = (page: Page) => page.getByRole('checkbox', { name: '我已阅读并同意' });

/** Of the first three who are free. */
async function formSquad(page: Page, no: number) {
  await button(page, `建立第${no}队`).click();
  await button(page, '选择成员').click();
  const free = page.getByRole('checkbox', { name: 'Talvo号', checked: false });
  for (let picked = 1; picked <= 3; picked++) {
    await free.first().click();
    await expect(page.getByText(`已选择 ${picked} 人 · 需选 3 人`)).toBeVisible();
  }
  await expect(free.first()).toBeDisabled();
  await button(page, '确认选择').click();
  await agreement(page).check();
}

async function askQuote(page: Page) {
  await button(page, '确认名单并查看费用').click();
  await expect(button(page, '确认报名并支付')).toBeVisible();
}

async function chooseInSheet(page: Page, no: number, action: string) {
  await button(page, new RegExp(`${no}队更多操作`)).click();
  await button(page, new RegExp(action)).click();
}

test('a captain enters two squads, withdraws one and drops a draft; a member looks on', async ({ visit, service }) => {
  const captain = service.world.people.byMobile(PLAYER)!;
  const page = await visit({ as: PLAYER, path: '/events/projects/detail?comp_id=339&category_id=3392' });
  await button(page, /立即报名/).click();
  await formSquad(page, 1);

  await page.getByRole('link', { name: '阅读用户协议' }).click();
  await expect(page).toHaveURL(/policy-detail/);
  await page.goBack();
  await askQuote(page);
  await expect(page.getByText('本账户确认支付 270 钻石')).toBeVisible();
  const submit = await holdReply(page, SUBMIT);
  await pressTwice(button(page, '确认报名并支付'));
  await expect(button(page, '确认报名并支付')).toHaveAttribute('aria-busy', 'true');
  await expect(button(page, '取消')).toBeDisabled();
  submit.release();
  await expect(page).toHaveURL(/registration-success.*mode=team/);
  expect([submit.requests.length, captain.money]).toEqual([1, BALANCE - 270]);

  await page.goBack();
  await formSquad(page, 2);
  await askQuote(page);
  await expect(page.getByText(`本账户余额：${BALANCE - 270} 钻石。`)).toBeVisible();
  await button(page, '确认报名并支付').click();
  await expect(page).toHaveURL(/registration-success/);
  expect(captain.money).toBe(BALANCE - 570);

  await page.goBack();
  await button(page, '建立第3队').click();
  await chooseInSheet(page, 3, '放弃本次报名');
  await button(page, '确认放弃').click();
  await expect(shown(page, '继续报名第3队')).toBeVisible();

  // The refund has happened although the page heard nothing of it.
  await loseReply(page, '**/squad/withdraw-registration');
  await chooseInSheet(page, 2, '撤回报名');
  await expect(page.getByText('300 钻石退还原付款账户。')).toBeVisible();
  await button(page, '确认撤回').click();
  await expect(shown(page, '已退还 300 钻石')).toBeVisible();
  await expect(button(page, '确认撤回')).toBeHidden();
  await expect(page.getByText(`${BALANCE - 270} 钻石`, { exact: true })).toBeVisible();

  const member = await visit({ as: COMPANION, path: SIGNUP });
  await expect(button(member, '仅战队队长可发起报名')).toBeDisabled();
  await expect(button(member, /修改成员|开始/)).toHaveCount(0);
  await button(member, /1队更多操作/).click();
  await expect(button(member, /查看报名详情|撤回报名|保存草稿/)).toHaveText([/查看报名详情/]);
});

test('a payment in doubt outlives a restart, and is sent again under its own id', async ({ visit, service }) => {
  const page = await visit({ as: PLAYER, path: SIGNUP });
  await formSquad(page, 1);
  await askQuote(page);
  await loseReply(page, SUBMIT);
  await loseRequest(page, SUBMIT, { times: 1 });
  const submits = await watchRequests(page, SUBMIT);
  await button(page, '确认报名并支付').click();
  await expect(page.getByText('报名结果确认中，暂不可修改名单')).toBeVisible();

  await page.reload();
  // Until then the page's own load asks for the result too.
  await expect(page.getByText('报名结果确认中，暂不可修改名单')).toBeVisible();
  await button(page, '确认原报名结果').click();
  await loseRequest(page, '**/squad/payment-result*', { when: () => submits.length === 2, times: 1 });
  await button(page, '确认原请求').click();
  await expect(button(page, '确认原请求')).toBeHidden();

  await page.reload();
  await expect(page.getByText(/^已支付 270 钻石。当前状态：/)).toBeVisible();
  expect(submits[1]!.postDataJSON()).toEqual(submits[0]!.postDataJSON());
  expect(service.world.people.byMobile(PLAYER)!.money).toBe(BALANCE - 270);

  await openInPlace(page, '/events/squad-signup?tournamentId=339&categoryId=3393');
  await expect(button(page, '建立第1队')).toBeVisible();
});

test('two tabs confirm the same quote: one pays, and the other tells it at the next press', async ({
  visit,
  service,
}) => {
  const first = await visit({ as: PLAYER, path: SIGNUP });
  await formSquad(first, 1);
  await askQuote(first);
  const second = await first.context().newPage();
  await second.goto(SIGNUP);
  await agreement(second).check();
  await askQuote(second);

  await button(first, '确认报名并支付').click();
  await expect(first).toHaveURL(/registration-success/);
  await button(second, '确认报名并支付').click();
  await button(second, '确认名单并查看费用').click();
  await expect(second.getByText('已支付 270 钻石')).toBeVisible();
  expect(service.world.people.byMobile(PLAYER)!.money).toBe(BALANCE - 270);
});

test('a press that comes after the end of the signup shows that it is over', async ({ visit, service }) => {
  const { clock, tournaments } = service.world;
  tournaments.byId(339)!.signup.to = clock.now() + 3600;
  const page = await visit({ as: PLAYER, path: '/events/list' });
  await page.clock.install();
  await page.goto(SIGNUP);
  await formSquad(page, 1);
  clock.advance(3600);
  await page.clock.fastForward(3_600_000);
  await button(page, '确认名单并查看费用').click();
  await expect(page.getByText(/^当前项目未开放报名/)).toBeVisible();
  await expect(button(page, '确认名单并查看费用')).toBeDisabled();
});
