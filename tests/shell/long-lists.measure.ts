import type { Locator, Page } from '@playwright/test';

import { COMPANION, OWNER, PLAYER } from '../accounts.ts';
import { report, workOf } from '../measure.ts';
import { changeReply } from '../mishaps.ts';
import { button, segment } from '../page.ts';
import { openInPlace, test } from '../support.ts';

// The code that follows in the background would be measured along.
test.use({ savesData: true });

type Screen = {
  name: string;
  as?: string;
  path: string;
  /** What leads from there to the list. */
  press?: (page: Page) => Locator;
  url: string;
  /** The reply's field. */
  list: string;
  row?: object;
  /** How many times the processor time may be; less where only the rows in sight are drawn. */
  limit?: number;
};

const longNames = Object.fromEntries(['a', 'b'].map((side) => [side, { name: 'Northern Lights 北极光电竞学院' }]));

const SCREENS: Screen[] = [
  {
    name: '赛程, long names',
    path: '/events/detail?comp_id=301&tab=schedule',
    url: '**/published-schedules?*',
    list: 'list',
    row: { participants: longNames },
  },
  { name: '我的订单', path: '/home/my-order', url: '**/my_order', list: 'data', limit: 3 },
  { name: '我的服务单', as: COMPANION, path: '/home/my-order?type=2', url: '**/my_order', list: 'data', limit: 3 },
  {
    name: '网吧管理 › 网吧活动',
    as: OWNER,
    path: '/me/netbar',
    press: (page) => button(page, '网吧活动'),
    url: '**/owner/activities?*',
    list: 'items',
  },
  {
    name: '网吧 › 活动中心',
    path: '/netbar/A1007',
    press: (page) => segment(page, '活动中心'),
    url: '**/netbar/activity?*',
    list: 'items',
  },
  { name: '抽奖记录', path: '/netbar/records', url: '**/lottery/records?*', list: 'items' },
  { name: '陪陪中心', as: COMPANION, path: '/home/peipei-center', url: '**/userIndex', list: 'game' },
  {
    name: '收货地址',
    path: '/mall/checkout?cart_ids=6',
    press: (page) => button(page, '选择或管理收货地址'),
    url: '**/mall/addresses',
    list: 'items',
  },
  { name: '战队', path: '/teams', url: '**/platform-team/list?*', list: 'list' },
  { name: '战队 › 入队申请', path: '/teams?teamId=3101', url: '**/applications?*', list: 'list' },
  { name: '临时战队 › 队员', path: '/events/my/team-edit?teamId=1', url: '**/teamDetail?*', list: 'members' },
];

test.describe('300 rows, against 20', () => {
  for (const { name, as = PLAYER, path, press, url, list, row, limit = 10 } of SCREENS) {
    test(name, async ({ visit }) => {
      async function workFor(count: number) {
        const page = await visit({ as, path: '/me/settings' });
        await changeReply(page, url, ({ data }) => {
          const rows = data[list];
          data[list] = Array.from({ length: count }, (_, n) => ({ ...rows[n % rows.length], ...row, id: n + 1 }));
        });
        const work = await workOf(page, async () => {
          await Promise.all([page.waitForResponse(url), openInPlace(page, path), press?.(page).click()]);
        });
        await page.close();
        return work;
      }

      const few = await workFor(20);
      const many = await workFor(300);
      report('processor time', many.seconds / few.seconds, limit, '×');
      report('layouts', many.layouts / few.layouts, 3, '×');
    });
  }
});
