import { COMPANION, PLAYER } from '../accounts.ts';
import { chatWith } from '../messaging/chat.ts';
import { expect, test } from '../phone/phone.ts';

test('who refuses the policies leaves the app', async ({ start }) => {
  const phone = start({ kept: {} });
  await phone.press('不同意并退出');
  expect(phone.hasLeft()).toBe(true);
});

test('who agrees signs in by SMS, and is still there after the app was ended', async ({ start, service }) => {
  const { people, live, smsCodes } = service.world;
  const phone = start({ kept: {} });
  await phone.press('同意并使用');
  await phone.type('请输入手机号', COMPANION);
  await phone.press('获取验证码');
  await expect.poll(() => smsCodes.get(COMPANION)).toBeTruthy();
  await phone.type('请输入验证码', smsCodes.get(COMPANION)!);
  await phone.press('我已阅读并同意用户协议和隐私政策', '登 录', '我的');
  await expect.poll(phone.shown).toContain('云川');
  await expect.poll(() => live.isConnected(people.byMobile(COMPANION)!.id)).toBe(true);
  phone.back();
  await expect.poll(phone.shown).toContain('打开玩家搜索');
  expect(phone.hasLeft()).toBe(false);
  phone.back();
  expect(phone.hasLeft()).toBe(true);
  phone.kill();

  const later = start({ kept: phone.kept, path: '/me' });
  await expect.poll(later.shown).toContain('云川');
});

test('a link opens over a half-written message, and Back returns to it', async ({ start, service }) => {
  const phone = start({ as: PLAYER, path: chatWith(service.world.people.named('云川')) });
  await phone.type('输入新消息', '写到一半');
  phone.link('/me/settings');
  await expect.poll(phone.shown).toContain('退出登录');
  phone.back();
  await expect.poll(phone.shown).toContain('写到一半');
});
