import type { Page } from '@playwright/test';

import { PLAYER } from '../accounts.ts';
import { linger, report, timeToShow } from '../measure.ts';
import { tab } from '../page.ts';
import { expect, test } from '../support.ts';

/** With a text that only their screen shows. */
const TABS = { 娱乐: '语聊厅', 广场: '最新', 消息: /加载中|私聊/, 我的: '我的钱包' };

/** All that lead to a screen; the others open a dialog. */
const ENTRIES = {
  首页: [
    '打开玩家搜索',
    '战队',
    '电竞师专区',
    '电竞商城',
    '查看更多赛事',
    '查看星火全民电竞节赛事详情',
    '立即报名星火全民电竞节',
  ],
  我的: [
    '打开设置',
    '查看等级明细',
    '编辑资料',
    '关注',
    '粉丝',
    '充值',
    '优惠券',
    '明细',
    '订单',
    '每日签到',
    '我的收入',
    '我的房间',
    '我的装扮',
    '关于我们',
    '帮助中心',
    '隐私政策',
    '联系我们',
    '打开邀请奖励',
    '打开公会中心',
    '打开建议与反馈',
    '打开在线客服',
  ],
};

/** Some begin with a count. */
const entry = (page: Page, name: string) => page.getByRole('button', { name: new RegExp(`^(\\d+ )?${name}$`) });

async function comeBack(page: Page, name: string) {
  await page.goBack();
  await expect(entry(page, name)).toBeVisible();
}

/** Presses everything once in a client that has been open for some seconds. */
async function pressEverything(page: Page) {
  const times: { group: string; name: string; ms: number }[] = [];
  await expect(tab(page, '首页')).toBeVisible();
  await linger(page);

  for (const [name, text] of Object.entries(TABS)) {
    await page.waitForTimeout(500);
    times.push({ group: 'tabs', name, ms: await timeToShow(tab(page, name), text) });
  }
  for (const [tabName, names] of Object.entries(ENTRIES)) {
    await tab(page, tabName).click();
    for (const name of names) {
      await page.waitForTimeout(300);
      times.push({ group: `entries of ${tabName}`, name, ms: await timeToShow(entry(page, name)) });
      await page.waitForTimeout(200);
      await comeBack(page, name);
    }
  }
  await page.close();
  return times;
}

test('first tap to screen, the median of three starts', async ({ visit }) => {
  test.slow();
  const times = [];
  for (let start = 0; start < 3; start++) times.push(...(await pressEverything(await visit({ as: PLAYER }))));

  const byTime = times.toSorted((one, other) => other.ms - one.ms);
  const medians = [...Map.groupBy(byTime, ({ name }) => name).values()].map((three) => three[1]!);
  for (const [group, own] of Map.groupBy(medians, (time) => time.group)) {
    const { name, ms } = own.reduce((slowest, time) => (time.ms > slowest.ms ? time : slowest));
    report(`slowest of ${own.length} ${group}: ${name}`, ms, 100, 'ms');
  }
});

test('ten screens, opened and closed ten times over', async ({ visit }) => {
  test.slow();
  const page = await visit({ as: PLAYER, path: '/me' });
  await linger(page);
  const devtools = await page.context().newCDPSession(page);
  await devtools.send('Performance.enable');
  const screens = [
    '打开设置',
    '编辑资料',
    '粉丝',
    '充值',
    '优惠券',
    '订单',
    '每日签到',
    '我的装扮',
    '打开在线客服',
    '打开建议与反馈',
  ];

  async function round() {
    for (const name of screens) {
      await entry(page, name).click();
      await expect(entry(page, name)).toBeHidden();
      await page.waitForTimeout(150);
      await comeBack(page, name);
    }
  }

  async function held() {
    await page.waitForTimeout(1000);
    await devtools.send('HeapProfiler.collectGarbage');
    const { metrics } = await devtools.send('Performance.getMetrics');
    const read = (name: string) => metrics.find((metric) => metric.name === name)!.value;
    return { heap: read('JSHeapUsedSize'), listeners: read('JSEventListeners') };
  }

  await round();
  const first = await held();
  for (let turn = 1; turn < 10; turn++) await round();
  const last = await held();
  report('heap, against the first round', (100 * last.heap) / first.heap, 120, '%');
  report('listeners, against the first round', (100 * last.listeners) / first.listeners, 120, '%');
});
