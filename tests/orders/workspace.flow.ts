/*
 * Works on a companion's services: pausing, deleting, editing and opening the editor. Replies are
 * held so that something else can happen before they arrive, or refused to see what the page
 * keeps. The card of one service shows the outcome, and recorded requests show that a doubled
 * press was sent once.
 */
import { COMPANION } from '../accounts.ts';
import { holdReply, pressTwice, refuse, watchRequests } from '../mishaps.ts';
import { button, chooseFiles } from '../page.ts';
import { expect, pull, test } from '../support.ts';

const path = '/home/peipei-center';

test('a pause is sent once and outlasts a slow reload; a refused delete keeps the service', async ({ visit }) => {
  const page = await visit({ as: COMPANION, path });
  const card = page.getByRole('group', { name: '王者荣耀' });
  await expect(card.getByText('接单中')).toBeVisible();

  const reload = await holdReply(page, '**/api/games/userIndex', { times: 1 });
  await pull(page);
  // The reload has to be under way before the pause is pressed, so that its late answer meets a
  // newer state.
  await expect.poll(() => reload.requests.length).toBe(1);
  const pauses = await watchRequests(page, '**/api/games/zanting');
  await card.getByRole('button', { name: '暂停' }).click();
  await pressTwice(button(page, '确认暂停'));
  await expect(card.getByText('暂停接单')).toBeVisible();
  reload.release();

  await refuse(page, '**/api/games/delGoods', '还有未完成的订单');
  await card.getByRole('button', { name: '删除' }).click();
  await button(page, '确认删除').click();
  await expect(page.getByText('还有未完成的订单')).toBeVisible();
  await button(page, '知道了').click();
  // Checked again after the late reload and the refused delete, neither of which may bring 接单中
  // back.
  await expect(card.getByText('暂停接单')).toBeVisible();
  expect(pauses).toHaveLength(1);

  await button(page, '一键开启').click();
  await button(page, '确认开启').click();
  await expect(card.getByText('接单中')).toBeVisible();
});

test('an edit keeps what was entered after a refusal, and then goes for review', async ({ visit }) => {
  const page = await visit({ as: COMPANION, path });
  const card = page.getByRole('group', { name: '王者荣耀' });
  await card.getByRole('button', { name: '修改' }).click();

  const price = page.getByPlaceholder('填写价格').first();
  // This holds no digit at all, so no price is left to send.
  await price.fill('abc.');
  await button(page, '提交').click();
  await expect(page.getByText('请填写完整价格')).toBeVisible();
  await price.fill('18');
  await chooseFiles(button(page, '选择图片'));
  await expect(button(page, '移除图片')).toBeVisible();
  await expect(button(page, '选择图片')).toBeHidden();

  await refuse(page, '**/api/games/edit_goods', '请稍后再改', { times: 1 });
  await button(page, '提交').click();
  await button(page, '知道了').click();
  // The refusal closes nothing: the price that was entered is still in the form.
  await expect(price).toHaveValue('18');
  const edits = await holdReply(page, '**/api/games/edit_goods');
  await pressTwice(button(page, '提交'));
  // The held reply keeps the edit under way long enough to see that it can't be cancelled.
  await expect(button(page, '取消')).toBeDisabled();
  edits.release();
  await expect(page.getByText('修改成功，等待审核')).toBeVisible();
  await button(page, '知道了').click();
  await expect(card.getByText('审核中')).toBeVisible();
  expect(edits.requests).toHaveLength(1);
  const { images, money_list } = edits.requests[0]!.postDataJSON();
  // The image is sent as the address of its upload, and the price as the text 18.
  expect([images, money_list[0].zhi]).toEqual([expect.stringContaining('/uploads/'), '18']);
});

test('the editor opens only for somebody who still waits for it', async ({ visit }) => {
  const page = await visit({ as: COMPANION, path });
  const card = page.getByRole('group', { name: '王者荣耀' });
  const details = await holdReply(page, '**/game_auth', { times: 1 });
  await button(page, '修改').first().click();
  // Pressing 暂停 while the details are awaited opens a question, so the user has turned to
  // something else.
  await card.getByRole('button', { name: '暂停' }).click();
  details.release();
  // The button is enabled again once the late details have been dealt with, so an editor that was
  // going to open would have had its chance.
  await expect(button(page, '修改').first()).toBeEnabled();
  await button(page, '取消').click();
  await expect(page.getByText('确认继续吗？')).toBeHidden();
  await expect(page.getByPlaceholder('请输入介绍')).toHaveCount(0);
});
