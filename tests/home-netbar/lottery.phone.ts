import { PLAYER } from '../accounts.ts';
import { expect, test } from '../phone/phone.ts';
import { VENUE } from './home.ts';

test('a draw that the system cut short is found again, and paid once', async ({ start, service }) => {
  const { people, venues, points, lottery } = service.world;
  const drawn = lottery.draws.length;
  const phone = start({ as: PLAYER, path: VENUE });
  phone.killAfter('/lottery/draw');
  await phone.press('立即抽奖', '确认抽奖');
  await expect.poll(() => lottery.draws.length).toBe(drawn + 1);

  const later = start({ kept: phone.kept, path: VENUE });
  await later.press('重试原抽奖请求');
  await expect.poll(later.shown).toContain('上次抽奖结果');
  expect(points.balanceOf(people.byMobile(PLAYER)!, venues.find(7))).toBe(190);
});
