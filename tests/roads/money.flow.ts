// The roads on which diamonds cross from one area to another, walked only by what the screens offer.
import type { Page } from '@playwright/test';

import { COMPANION, OWNER, PLAYER } from '../accounts.ts';
import { button, chooseFiles, fillFields, press, segment, shown, signIn, tab } from '../page.ts';
import { answerPayment } from '../paying.ts';
import { expect, test } from '../support.ts';
import { expectLedgersToAddUp } from './ledger.ts';

const NEW_NUMBER = '13700000088';
const REMARK = '今晚十点，先打两局';
const REVIEW = '第一次下单，讲得很细';

const theOrder = (page: Page) => page.getByRole('article').filter({ hasText: REMARK });

/** Leaves a screen by its own arrow, and waits for the one beneath: that has an arrow of the same name. */
async function back(page: Page, screens = 1) {
  for (let left = 0; left < screens; left++) {
    const address = page.url();
    await press(page, '返回');
    await expect(page).not.toHaveURL(address);
  }
}

/** Of the log on show, the newest first. */
const amounts = (page: Page) => shown(page, /^[+-]\d+/);

/** On the settlement: five games at 30 diamonds. */
async function orderFiveGames(buyer: Page) {
  await buyer.getByRole('radio', { name: /^局/ }).click();
  await buyer.getByRole('textbox', { name: '购买数量' }).fill('5');
  await buyer.getByRole('textbox', { name: '备注' }).fill(REMARK);
  await press(buyer, /^150 钻石.*立即支付/);
}

/** From the notice of the new order to its end. */
async function serve(companion: Page) {
  await press(companion, '去查看');
  await button(theOrder(companion), '确认接单').click();
  await press(companion, '确定', '知道了');
  await segment(companion, '进行中').click();
  await button(theOrder(companion), '完成服务').click();
  await press(companion, '确定', '知道了');
  await expect(theOrder(companion)).toContainText('收入：Talvo币120');
}

test('a new number proves its name, recharges, books and reviews; log, income and review agree', async ({
  visit,
  service,
}) => {
  test.slow();
  const { clock, live, people, smsCodes } = service.world;
  const [buyer, companion] = await Promise.all([visit(), visit({ as: COMPANION })]);
  await signIn(buyer, smsCodes, NEW_NUMBER);
  await press(buyer, '打开玩家搜索');
  await buyer.getByPlaceholder('输入Talvo号或昵称').fill('云川');
  await press(buyer, '搜索', '查看云川的主页', '选择王者荣耀服务', '立即下单');
  await expect(shown(buyer, '请先完成实名认证后再下单')).toBeVisible();

  await press(buyer, 'OK');
  await fillFields(buyer, { 姓名: '林小舟', 身份证号: '33010620000101001X' });
  await chooseFiles(button(buyer, '上传身份证正面'));
  await press(buyer, '提交审核');
  await expect(shown(buyer, '审核中')).toBeVisible();
  clock.advance(20);
  await back(buyer);

  // The welcome gift of 100 is not enough.
  await press(buyer, '立即下单');
  await orderFiveGames(buyer);
  await press(buyer, '去充值');
  await buyer.getByRole('radio', { name: '¥ 30' }).click();
  await Promise.all([answerPayment(buyer, 'yes'), press(buyer, '支付 ¥30')]);
  await expect(buyer.getByTestId('diamond-balance')).toHaveText('700');
  await back(buyer);
  await expect(shown(buyer, '当前余额：700 钻石')).toBeVisible();
  await expect.poll(() => live.isConnected(people.byMobile(COMPANION)!.id)).toBe(true);
  await press(buyer, /^150 钻石.*立即支付/, '查看订单');
  await expect(theOrder(buyer)).toContainText('等待接单');

  await serve(companion);
  await back(companion);
  await tab(companion, '我的').click();
  await press(companion, '我的收入');
  await press(companion, '查看收益明细');
  await expect(amounts(companion).first()).toHaveText('+120Talvo币');
  await expect(shown(companion, '玩家0088')).toBeVisible();

  await segment(buyer, '已完成').click();
  await button(theOrder(buyer), '去点评').click();
  await buyer.getByRole('radio', { name: '4星' }).click();
  await buyer.getByPlaceholder('录入你的点评').fill(REVIEW);
  await press(buyer, '确定发布', '知道了');
  await expect(button(theOrder(buyer), '再来一单')).toBeVisible();
  await back(buyer, 3);
  await press(buyer, '选择王者荣耀服务');
  await expect(shown(buyer, REVIEW)).toBeVisible();
  await expect(shown(buyer, '已下1287单')).toBeVisible();

  await back(buyer, 3);
  await tab(buyer, '我的').click();
  await expect(shown(buyer, '余额 550')).toBeVisible();
  await press(buyer, '明细');
  await expect(amounts(buyer)).toHaveText(['-150', '+300', '+300', '+100']);
  expectLedgersToAddUp(service);
});

test('a coupon from the wheel lowers a fee, comes back with a withdrawal, and serves again', async ({
  visit,
  service,
}) => {
  test.slow();
  const page = await visit({ as: PLAYER });
  await page.emulateMedia({ reducedMotion: 'reduce' });
  await tab(page, '我的').click();
  await press(page, '每日签到', '立即签到', '去抽奖', '抽奖 1 次');
  await expect(shown(page, '幸运报名券 ×1（抵 40 钻石）')).toBeVisible();
  await press(page, '查看我的优惠券', '去报名：幸运报名券');
  await page.getByLabel('搜索赛事名称').fill('钻石公开赛');
  await press(page, '搜索赛事', '查看钻石公开赛赛事详情');
  await segment(page, '比赛项目').click();
  await press(page, /^查看王者荣耀 个人赛项目/, /立即报名/);

  /** The fee is 120. */
  async function enter() {
    await expect(shown(page, '幸运报名券')).toBeVisible();
    await page.getByRole('checkbox', { name: '我已阅读并同意赛事报名规则与用户协议' }).check();
    await press(page, '确认报名', '确认支付 80 钻石');
    await expect(page.getByRole('heading', { name: '报名提交结果' })).toBeVisible();
    await expect(page.getByLabel('费用状态：已支付')).toBeVisible();
  }

  await enter();
  // The service approves by itself after a while, and a slow machine must not lose that race.
  service.world.registrations.signups().at(-1)!.reviewAt = Infinity;
  await press(page, '查看报名详情', '进入报名管理', '撤回报名');
  await press(page, '确认撤回');
  await expect(page.getByLabel('当前余额：8888 钻石')).toBeVisible();
  await enter();

  await back(page, 7);
  await expect(shown(page, '余额 8808')).toBeVisible();
  await press(page, '明细');
  await expect(shown(page, '报名退款：王者荣耀 个人赛')).toBeVisible();
  for (const [row, amount] of ['-80', '+80', '-80'].entries()) await expect(amounts(page).nth(row)).toHaveText(amount);
  await back(page);

  await tab(page, '消息').click();
  await segment(page, '互动').click();
  await press(page, /系统通知/);
  await button(page, /报名已提交：王者荣耀 个人赛/)
    .first()
    .click();
  await expect(page.getByLabel('报名费用：80 钻石').first()).toBeVisible();
  await expect(shown(page, '第 1 次报名 · 已退款')).toBeVisible();
  expectLedgersToAddUp(service);
});

test('a companion joins a venue and is booked there; its owner finds the order in the figures', async ({
  visit,
  service,
}) => {
  test.slow();
  const { live, people } = service.world;
  const [companion, owner, buyer] = await Promise.all([
    visit({ as: COMPANION }),
    visit({ as: OWNER }),
    visit({ as: PLAYER }),
  ]);

  async function openVenuesCompanions(page: Page) {
    await segment(page, '网吧').click();
    await press(page, '查看网吧蓝鲸电竞馆');
    await segment(page, '电竞师').click();
  }

  await openVenuesCompanions(companion);
  await press(companion, '申请绑定', '确认申请');
  await expect(shown(companion, '等待网吧负责人审核。')).toBeVisible();

  await tab(owner, '我的').click();
  await press(owner, '我的网吧', '查看明细 ›');
  const balance = owner.getByLabel(/^当前账面余额 /);
  const before = Number.parseFloat(await balance.innerText());
  await press(owner, '返回网吧管理', '电竞师管理');
  await segment(owner, '申请加入').click();
  await button(owner, '同意').first().click();
  await expect(shown(owner, '确认通过「云川」？')).toBeVisible();
  await press(owner, '确认操作');
  await expect(shown(owner, '共 3 位申请人')).toBeVisible();
  await press(owner, '关闭电竞师管理');

  await openVenuesCompanions(buyer);
  await press(buyer, /云川/, '选择王者荣耀服务', '立即下单');
  await expect.poll(() => live.isConnected(people.byMobile(COMPANION)!.id)).toBe(true);
  await orderFiveGames(buyer);
  await press(buyer, '查看订单');
  await serve(companion);

  await press(owner, '查看明细 ›');
  await expect(balance).toHaveAccessibleName(`当前账面余额 ${(before + 22.5).toFixed(2)} Talvo币`);
  await expect(shown(owner, /^Talvo号/).first()).toHaveText('Talvo号 880014');
  await press(owner, '返回网吧管理');
  const ranked = shown(owner, '云川 · Talvo号 880014').locator('..');
  await expect(ranked.getByText('150.00')).toBeVisible();
  expectLedgersToAddUp(service);
});
