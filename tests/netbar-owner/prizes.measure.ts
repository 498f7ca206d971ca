import { OWNER } from '../accounts.ts';
import { linger, reportLongestTask } from '../measure.ts';
import { button } from '../page.ts';
import { expect, test } from '../support.ts';

test('typing in an editor of 50 prizes', async ({ visit, service }) => {
  const { prizes } = service.world.lottery.poolOf(service.world.venues.find(7));
  while (prizes.length < 50) prizes.push({ ...prizes[0]!, id: prizes.length });
  const page = await visit({ as: OWNER, path: '/me/netbar' });
  for (const name of ['抽奖管理', '编辑奖池']) await button(page, name).click();
  await expect(button(page, '添加奖品')).toBeDisabled();
  const field = page.getByLabel('奖品名称25');
  await field.fill('');
  await linger(page);

  await reportLongestTask('longest key press', page, () => page.keyboard.type('Mechanical keyboard', { delay: 60 }));
  await expect(field).toHaveValue('Mechanical keyboard');
});
