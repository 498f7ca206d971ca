import { setTimeout as pass } from 'node:timers/promises';

import { PLAYER } from '../accounts.ts';
import { expect, test } from '../phone/phone.ts';

test('a recording for a post is kept when the user looks at another app', async ({ start }) => {
  const phone = start({ as: PLAYER, path: '/publish' });
  await phone.press('语音', '同意并继续');
  await expect.poll(phone.shown).toContain('停止');
  await pass(1000);
  phone.background();
  phone.foreground();
  await phone.comeToRest();
  expect(phone.shown()).toContain('删除录音');
});

test('a video is posted that was picked while the system had ended the app', async ({ start, service }) => {
  const phone = start({ as: PLAYER, path: '/publish', picked: 'videos' });
  await expect.poll(phone.shown).toContain('video.mp4');
  await phone.press('发布动态');
  await expect.poll(() => service.world.posts.all.some(({ video }) => video?.url.includes('/uploads/'))).toBe(true);
});
