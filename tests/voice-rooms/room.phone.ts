import { PLAYER } from '../accounts.ts';
import { expect, test } from '../phone/phone.ts';

test('the back key closes the emoji panel before it offers the ways out', async ({ start }) => {
  const phone = start({ as: PLAYER, path: '/voice-room?id=103' });
  await phone.press('聊一聊', '打开表情包');
  await expect.poll(phone.shown).toContain('发送表情');
  phone.back();
  await phone.comeToRest();
  expect(phone.shown()).not.toMatch(/发送表情|离开房间/);
  phone.back();
  await expect.poll(phone.shown).toContain('离开房间');
});
