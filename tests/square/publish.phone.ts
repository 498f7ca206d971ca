import { setTimeout as pass } from 'node:timers/promises';

import { PLAYER } from '../accounts.ts';
import { expect, test } from '../phone/phone.ts';

const TEXT = '说点什么 , 万一火了呢';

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

test('a red packet that was paid as the app ended is told of, and not paid again unasked', async ({
  start,
  service,
}) => {
  const me = service.world.people.byMobile(PLAYER)!;
  const before = me.money;
  const phone = start({ as: PLAYER, path: '/publish' });
  phone.killAfter('/addNewGoods');
  await phone.type(TEXT, '来抢红包');
  await phone.press('红包');
  await phone.type('填写钻石红包总金额', '10');
  await phone.type('红包个数', '2');
  await phone.press('完成发布扩展设置', '发布动态');
  await expect.poll(() => me.money).toBe(before - 10);

  const anew = start({ kept: phone.kept, path: '/publish' });
  await expect.poll(anew.shown).toContain('上次操作没有等到结果，红包可能已经发出，请核对后再试');
  await anew.type(TEXT, '来抢红包');
  await anew.press('发布动态');
  await expect.poll(anew.shown).toContain('仍要再次发布吗');
  await anew.comeToRest();
  expect(me.money).toBe(before - 10);
});
