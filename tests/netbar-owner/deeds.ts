import type { Page } from '@playwright/test';

import type { World } from '../../service/world.ts';
import { OWNER } from '../accounts.ts';
import type { Deed } from '../deeds.ts';
import { button, fillFields, press } from '../page.ts';

/** What the two devices of a rivalry type. */
const TYPED = { this: '这台', other: '那台' };

async function lookUpPrize(page: Page, { lottery }: World) {
  await press(page, '核销奖品');
  await page.getByLabel('兑奖码').fill(lottery.draws[0]!.redemptionCode);
  await press(page, '查验');
  await page.getByText('有效至').waitFor();
}

// Not here: an enrollment, whose own test loses its answer too.
const ofOwner: Omit<Deed, 'as' | 'path'>[] = [
  {
    name: 'a new activity',
    view: ['网吧活动'],
    async press(page, device) {
      await press(page, '新建活动');
      await fillFields(page, {
        活动标题: '水友赛',
        开始时间: '2030-01-01T10:00',
        结束时间: '2030-01-01T12:00',
        线下活动地点: '大厅',
        活动内容与参与说明: TYPED[device],
        或粘贴宣传图链接: '/pictures/cover/8.svg',
      });
      await press(page, '发布活动');
    },
    call: '**/activity/save',
    // Whoever opens the editor again means another one.
    mayRepeat: true,
    isRivalled: true,
  },
  {
    name: 'taking an activity down',
    view: ['网吧活动'],
    press: ['下架'],
    call: '**/activity/status',
    // The next press is for the next in the list.
    mayRepeat: true,
  },
  { name: 'pausing the lottery', view: ['抽奖管理'], press: ['暂停抽奖'], call: '**/lottery-pause' },
  {
    name: 'a draft of the pool',
    view: ['抽奖管理'],
    async press(page, device) {
      await press(page, '编辑奖池');
      await page.getByLabel('奖品名称1').fill(TYPED[device]);
      await press(page, '保存草稿');
    },
    call: '**/prize-draft',
    mayRepeat: true,
    isRivalled: true,
  },
  {
    name: 'a restock',
    view: ['抽奖管理'],
    async press(page) {
      await page.getByLabel('补充网费 1 小时的数量').fill('12');
      await button(page, '补库存').first().click();
      await press(page, '确认补库存');
    },
    call: '**/owner/restock',
  },
  {
    name: 'submitting a version of the pool',
    view: ['抽奖管理'],
    press: ['提交审核', '确认提交审核'],
    call: '**/prize-submit',
  },
  { name: 'handing over a prize', view: lookUpPrize, press: ['确认核销'], call: '**/owner/redeem', isRivalled: true },
  {
    name: 'a withdrawal',
    view: ['查看明细 ›'],
    async press(page, device) {
      await page.getByLabel('提现金额').fill(device === 'this' ? '100' : '200');
      await press(page, '提交提现');
    },
    call: '**/owner/withdrawal',
    // The same request once more, which the service knows by its key.
    mayRepeat: true,
    isRivalled: true,
  },
  {
    name: 'unbinding a companion',
    view: ['电竞师管理'],
    press: ['解绑', '确认操作'],
    call: '**/player-unbind',
    mayRepeat: true,
  },
  {
    name: 'a changed profile',
    view: ['编辑资料'],
    async press(page, device) {
      await page.getByLabel('营业时间').fill(TYPED[device]);
      await button(page, '提交资料审核').click();
    },
    call: '**/owner/profile',
    isRivalled: true,
  },
];

export const netbarOwner: Deed[] = ofOwner.map((deed) => ({ ...deed, as: OWNER, path: '/me/netbar' }));
