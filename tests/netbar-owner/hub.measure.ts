import { OWNER } from '../accounts.ts';
import { linger, report, timeToShow } from '../measure.ts';
import { button } from '../page.ts';
import { test } from '../support.ts';

const tiles = [
  ['电竞师管理', '管理网吧电竞师', '关闭电竞师管理'],
  ['抽奖管理', '奖品管理', '返回网吧管理'],
  // Its view has the tile's own name; the hero's second line is new.
  ['核销奖品', '核销奖品\n蓝鲸', '返回网吧管理'],
  ['网吧活动', '新建活动', '返回网吧管理'],
] as const;

test('the tiles of the hub', async ({ visit }) => {
  const page = await visit({ as: OWNER, path: '/me/netbar' });
  for (const [tile, shown, back] of tiles) {
    await linger(page);
    report(`${tile} answers`, await timeToShow(button(page, tile), shown), 100, 'ms');
    await button(page, back).click();
  }
});
