import { PLAYER } from '../accounts.ts';
import { loseRequest } from '../mishaps.ts';
import { button, shown } from '../page.ts';
import { expect, test } from '../support.ts';
import { scrollToWhole } from './reading.ts';

test('a topic pages to its end past a lost header and a lost page, and keeps paid posts shut', async ({ visit }) => {
  const page = await visit({ as: PLAYER, path: '/square' });
  await loseRequest(page, /Gettags/);
  const lost = await loseRequest(page, /getGoodslist/, { when: (asked) => asked.postDataJSON().page === 2, times: 1 });
  await button(page, '查看话题今日战绩').click();
  await expect(shown(page, '付费帖子，您需要支付 18')).toBeVisible();
  await expect(page.getByText('指挥手册')).toHaveCount(0);

  await shown(page, '付费帖子，您需要支付 18').click();
  await button(page, '购买帖子').click();
  await button(page, '确认支付').click();
  await expect(shown(page, '指挥手册')).toBeVisible();
  await button(page, '返回').click();
  await expect(page).toHaveURL(/\/circle\/tags/);
  await expect(shown(page, '指挥手册')).toBeVisible();

  await scrollToWhole(page, shown(page, '重试'));
  expect(lost).toHaveLength(1);
  await button(page, '重试').click();
  await scrollToWhole(page, shown(page, '凌晨的最后一局赢了'));
});
