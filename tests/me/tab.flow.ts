import type { Page } from '@playwright/test';

import { PLAYER } from '../accounts.ts';
import { changeReply, holdReply, loseRequest, neverReply, refuse } from '../mishaps.ts';
import { button, tab } from '../page.ts';
import { expect, pull, test } from '../support.ts';

const PROFILE = '**/api/four/GetUser_mine';
const REAL_NAME = '**/api/user/renzheng_info';
const LOG = '**/api/user/experience-log';

async function leaveAndReturn(page: Page) {
  await tab(page, '首页').click();
  await expect(button(page, '打开设置')).toBeHidden();
  await tab(page, '我的').click();
}

test('the tab gets over a failed load, waits for no bag, and then stands still', async ({ visit, service }) => {
  const player = service.world.people.byMobile(PLAYER)!;
  const page = await visit({ as: PLAYER, path: '/home' });
  await neverReply(page, '**/api/gift/my_bag');
  await refuse(page, PROFILE, '服务繁忙');
  await tab(page, '我的').click();
  await expect(page.getByText('服务繁忙')).toBeVisible();
  await expect(button(page, '打开邀请奖励')).toBeHidden();
  const wallet = page.getByText('我的钱包');
  const place = await wallet.boundingBox();

  await page.unroute(PROFILE);
  await button(page, '重新加载').click();
  await expect(button(page, '编辑资料')).toBeVisible();
  await expect(page.getByText(`余额 ${player.money}`)).toBeVisible();
  expect(await wallet.boundingBox()).toEqual(place);

  // Too long to stand beside her badges, and yet not to be cut for them.
  player.nickname = '一个九个字的新名字';
  const slow = await holdReply(page, PROFILE);
  await leaveAndReturn(page);
  await expect.poll(() => slow.requests.length).toBeGreaterThan(0);
  await expect(button(page, '编辑资料')).toBeVisible();
  slow.release();
  const name = page.getByText(player.nickname).last();
  await expect(name).toBeVisible();
  expect(await name.evaluate((text) => text.scrollWidth - text.clientWidth)).toBe(0);
  expect(await wallet.boundingBox()).toEqual(place);
});

test('a lapsed login is offered anew, not another try', async ({ visit }) => {
  const page = await visit({ as: PLAYER, path: '/home' });
  await refuse(page, PROFILE, '登录已过期');
  await tab(page, '我的').click();
  await expect(page.getByText('登录已过期')).toBeVisible();
  await button(page, '点击登录').click();
  await expect(page).toHaveURL('/login');
});

test('back from a linked page leads to the page above it, and then to the tab', async ({ visit }) => {
  const page = await visit({ as: PLAYER, path: '/me/blacklist' });
  for (const above of ['/me/settings', '/me']) {
    await button(page, '返回').click();
    await expect(page).toHaveURL(above);
  }
});

test('the glow turns only while the tab is on show, and by itself', async ({ visit }) => {
  const page = await visit({ as: PLAYER });
  await changeReply(page, PROFILE, ({ data }) => (data.goods_id = '0'));
  await page.goto('/me');
  const glow = page.getByLabel('打开陪陪中心');
  const movements = () => glow.evaluate((button) => button.getAnimations({ subtree: true }).length);
  await expect.poll(movements).toBe(1);
  await tab(page, '首页').click();
  await expect.poll(movements).toBe(0);
  await tab(page, '我的').click();
  await expect.poll(movements).toBe(1);

  // Script in every frame would drain a battery for as long as the tab is open.
  const framesOfScript = () =>
    page.evaluate(async () => {
      const { requestAnimationFrame } = window;
      let asked = 0;
      window.requestAnimationFrame = (draw) => {
        asked += 1;
        return requestAnimationFrame(draw);
      };
      await new Promise((passed) => setTimeout(passed, 500));
      Object.assign(window, { requestAnimationFrame });
      return asked;
    });
  await expect.poll(framesOfScript).toBe(0);
});

test('the expert certification asks for agreement and real name; a late answer opens nothing', async ({ visit }) => {
  const page = await visit({ as: PLAYER, path: '/me' });
  async function agree() {
    await button(page, '大神认证').click();
    await expect(button(page, '同意并继续')).toBeDisabled();
    await page.getByRole('checkbox', { name: '我已阅读并同意' }).click();
    await button(page, '同意并继续').click();
  }

  await changeReply(page, REAL_NAME, (reply) => (reply.data = { status: 0 }), { times: 1 });
  await agree();
  await expect(page.getByText('请先完成实名认证后再申请大神认证')).toBeVisible();
  await expect(button(page, '同意并继续')).toBeHidden();
  await button(page, '取消').click();

  const late = await holdReply(page, REAL_NAME, { times: 1 });
  await agree();
  await expect.poll(() => late.requests.length).toBe(1);
  await expect(button(page, '同意并继续')).toBeDisabled();
  await button(page, '取消').click();
  const answered = page.waitForResponse(REAL_NAME);
  late.release();
  await answered;

  // Had the late answer opened the page, the tab's button would be covered now.
  await agree();
  await expect(page).toHaveURL(/\/me\/game-certification$/);
});

test('the experience log is paged, retried, emptied by a failed pull, and leads to the rules', async ({ visit }) => {
  const page = await visit({ as: PLAYER, path: '/me' });
  await changeReply(page, LOG, ({ data }, request) => {
    const { page: asked } = request.postDataJSON();
    Object.assign(data, { current_page: asked, last_page: 2, data: [{ id: 1, event_name: `第${asked}页`, exp: -5 }] });
  });
  await loseRequest(page, LOG, { when: (request) => request.postDataJSON().page === 2, times: 1 });
  await button(page, '查看等级明细').click();
  await button(page, '重新加载下一页等级明细').click();
  await expect(page.getByText('没有更多了')).toBeVisible();
  await expect(page.getByText('+0', { exact: true })).toHaveCount(2);

  await refuse(page, LOG, '稍后再来', { times: 1 });
  await pull(page);
  await expect(page.getByText('稍后再来')).toBeVisible();
  await expect(page.getByText('第1页')).toBeHidden();
  await button(page, '重新加载等级明细').click();
  await expect(page.getByText('第1页')).toBeVisible();

  await button(page, '查看等级规则').click();
  await expect(page.getByText('LV2 需要 50，LV3 需要 110，LV100 需要 53460 累计经验。')).toBeVisible();
});
