import { PLAYER } from '../accounts.ts';
import { expect, test } from '../phone/phone.ts';

test('a second touch presses nothing that lay beneath the window which the first has closed', async ({ start }) => {
  const phone = start({ as: PLAYER, path: '/me/settings' });
  await phone.press('退出登录', '取消');
  expect(phone.shown()).toContain('黑名单');
  phone.touch('黑名单');
  await phone.comeToRest();
  expect(phone.shown()).toContain('账号注销');
  await phone.press('黑名单');
  await expect.poll(phone.shown).not.toContain('账号注销');
});
