/*
 * Takes the application for a game certificate through a browser, with picked files and a
 * plugged-in microphone. The first test follows one application from the empty form to the voice
 * clip on the companion's page, with a refusal on the way. The other two leave the form early: a
 * recording has to end with its page, while an upload that has begun has to go on to the
 * application.
 */
import { PLAYER } from '../accounts.ts';
import { plugInMicrophone } from '../microphone.ts';
import { changeReply, holdReply, pressTwice, refuse, watchRequests } from '../mishaps.ts';
import { button, chooseFiles } from '../page.ts';
import { expect, test } from '../support.ts';

test('a player is certified for a game, and her voice is heard on its page', async ({ visit, service }) => {
  const page = await visit({ as: PLAYER, path: '/me/game-certification' });
  await button(page, '英雄联盟').click();
  await button(page, '提交审核').click();
  await expect(page.getByText('请选择城市')).toBeVisible();

  // A field that has been filled no longer ends in 请选择 and drops out of the match, so the first
  // match is the next open field. The number is read once, before the loop changes it.
  for (let left = await button(page, /，请选择$/).count(); left > 0; left--) {
    await button(page, /，请选择$/)
      .first()
      .click();
    await page.getByRole('radio').first().click();
    // The choice has to close before the next field is opened, or its radios could be taken for
    // the new ones.
    await expect(page.getByRole('radio')).toHaveCount(0);
  }
  await button(page, '选择图片').click();
  await chooseFiles(button(page, '从相册选择'));
  await button(page, '选择常用').click();
  await button(page, /^实例3/).click();
  await expect(button(page, /^实例3/)).toBeHidden();
  // The stray point at the end is entered on purpose and must not keep the form from being sent.
  for (const price of await page.getByPlaceholder('填写价格').all()) await price.fill('2.5.');

  const isMicrophoneOn = await plugInMicrophone(page);
  await pressTwice(button(page, '录制一段自我介绍'));
  // The pattern wants a digit from 1 to 9, so the press that stops the recording waits until the
  // counter has left 0.
  await button(page, /^录音中 [1-9]/).click();
  await expect(button(page, /^已录制/)).toBeVisible();
  await expect.poll(isMicrophoneOn).toBe(false);
  await button(page, '语音试听').click();
  await expect(page.locator('video')).toHaveJSProperty('ended', true);

  await refuse(page, '**/add_new', '请稍后再试', { times: 1 });
  const uploads = await watchRequests(page, '**/api/user/up_*');
  await button(page, '提交审核').click();
  await expect(page.getByText('请稍后再试')).toBeVisible();
  // The picked image still stands in the form after the refusal.
  await expect(button(page, '选择图片').locator('img')).toHaveAttribute('src', /^blob:/);
  await pressTwice(button(page, '提交审核'));
  await button(page, '知道了').click();
  await expect(page.getByText('游戏认证审核中')).toBeVisible();
  // Two uploads for two tries: the second application uses the files again that went up with the
  // refused one.
  expect(uploads).toHaveLength(2);
  await expect(page.locator('video')).toHaveCount(0);

  const { clock, companions, people } = service.world;
  clock.advance(20);
  await page.goto(`/home/order?gameId=${companions.of(people.byMobile(PLAYER)!)[0]!.id}`);
  await expect(page.getByText('半技术，半娱乐，话嘎嘎多，嘎嘎能聊！')).toBeVisible();
  // Waiting starts before the press, since a response that came sooner would be missed.
  const clip = page.waitForResponse((response) => response.request().resourceType() === 'media');
  await button(page, '播放语音介绍').click();
  expect((await clip).ok()).toBe(true);
});

test('a refused application opens filled in, and leaving it ends a recording', async ({ visit }) => {
  const page = await visit({ as: PLAYER, path: '/me/game-certification' });
  // Without its configuration the form can't be completed, so it leads to a new load.
  await changeReply(page, '**/game_auth', (reply) => (reply.data = null), { times: 1 });
  await page.getByRole('button', { name: '王者荣耀' }).click();
  await page.getByRole('button', { name: '提交审核' }).click();
  // The reply was spoiled once, so the new load gets the real configuration.
  await page.getByRole('button', { name: '重新加载' }).click();
  await page.getByRole('button', { name: '重新提交资料' }).click();
  const isMicrophoneOn = await plugInMicrophone(page);
  await page.getByRole('button', { name: /^已录制/ }).click();
  await expect(page.getByRole('button', { name: /^录音中/ })).toBeVisible();
  // Without this check, a microphone that never came on would pass as one that was switched off.
  expect(await isMicrophoneOn()).toBe(true);
  await page.goBack();
  await expect.poll(isMicrophoneOn).toBe(false);
});

test('an application is sent although its page was left during the upload', async ({ visit }) => {
  const page = await visit({ as: PLAYER, path: '/me/game-certification' });
  await button(page, '王者荣耀').click();
  await button(page, '重新提交资料').click();
  await button(page, '选择图片').click();
  await chooseFiles(button(page, '从相册选择'));
  const upload = await holdReply(page, '**/api/user/up_*');
  await button(page, '提交审核').click();
  await expect.poll(() => upload.requests.length).toBe(1);
  await page.goBack();
  // The form is gone before the upload gets its answer, so the application that follows can't
  // depend on the page.
  await expect(button(page, '英雄联盟')).toBeVisible();
  upload.release();
  await expect(page.getByText('申请成功等待审核')).toBeVisible();
  await button(page, '王者荣耀').click();
  await expect(page.getByText('游戏认证审核中')).toBeVisible();
});
