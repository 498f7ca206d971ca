import { setTimeout as pass } from 'node:timers/promises';

import type { Message } from '../../service/messaging/conversations.ts';
import { PLAYER } from '../accounts.ts';
import { expect, test } from '../phone/phone.ts';
import { chatWith, strangers } from './chat.ts';

test('the back key closes the emoji panel before the chat', async ({ start, service }) => {
  const phone = start({ as: PLAYER, path: chatWith(service.world.people.named('云川')) });
  await phone.type('输入新消息', '写到一半');
  await phone.press('打开表情');
  await expect.poll(phone.shown).toContain('表情1');
  phone.back();
  await phone.comeToRest();
  expect(phone.shown()).toContain('输入新消息');
  expect(phone.shown()).not.toContain('表情1');
});

test('messages ring over music that plays, and set the sound of the phone only once', async ({ start, service }) => {
  const { me, peer } = strangers(service.world);
  const phone = start({ as: PLAYER, path: '/messages' });
  await expect.poll(() => service.world.live.isConnected(me.id)).toBe(true);
  for (const content of ['在吗', '开黑吗']) {
    service.world.chats.send(peer, me, { content });
    await expect.poll(phone.shown).toContain(content);
  }
  expect(phone.audioModes).toMatchObject([{ interruptionMode: 'duckOthers' }]);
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

test('what the microphone and the camera take is sent, and a voice ends when the app is left', async ({
  start,
  service,
}) => {
  const { me, peer } = strangers(service.world);
  const { messages } = service.world.chats.between(me, peer);
  const phone = start({ as: PLAYER, path: chatWith(peer) });
  await phone.press('切换语音输入', '点击录语音', '同意并继续');
  await expect.poll(phone.shown).toContain('录音中');
  // Shorter ones are refused.
  await pass(2000);
  phone.background();
  phone.foreground();
  await phone.press('发送');
  await expect.poll(() => messages.length).toBe(1);
  await phone.press('拍照发送', '同意并继续');
  await expect.poll(() => messages.length).toBe(2);

  const read = async ({ content }: Message) => (await fetch(`http://127.0.0.1:${service.port}${content}`)).text();
  expect(messages.map(({ kind }) => kind)).toEqual(['voice', 'image']);
  expect(await Promise.all(messages.map(read))).toEqual(['file:///voice.m4a', 'file:///picture.jpeg']);
});
