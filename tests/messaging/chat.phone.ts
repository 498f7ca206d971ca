import { PLAYER } from '../accounts.ts';
import { expect, test } from '../phone/phone.ts';
import { chatWith } from './chat.ts';

test('the back key closes the emoji panel before the chat', async ({ start, service }) => {
  const phone = start({ as: PLAYER, path: chatWith(service.world.people.named('云川')) });
  await phone.type('输入新消息', '写到一半');
  await phone.press('打开表情');
  await expect.poll(phone.shown).toContain('表情1');
  test.fail(true, 'The key leaves the chat, and the message is gone.');
  phone.back();
  await phone.comeToRest();
  expect(phone.shown()).toContain('输入新消息');
});

for (const rule of ['allow', 'ask'] as const) {
  test(`a microphone refused for good records once the settings say "${rule}"`, async ({ start, service }) => {
    const phone = start({ as: PLAYER, path: chatWith(service.world.people.named('云川')) });
    phone.allowMicrophone('refuse');
    await phone.press('切换语音输入', '点击录语音', '同意并继续', '去设置');
    phone.allowMicrophone(rule);
    await phone.press('点击录语音');
    if (rule === 'ask') await phone.press('同意并继续');
    await expect.poll(phone.shown).toContain('录音中');
  });
}
