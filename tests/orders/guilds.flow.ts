/*
 * Follows guilds from both sides, the player who applies or founds and the founder who decides.
 * Requests are refused, held or lost at chosen steps, and the tests then count what was sent or
 * compare which pages were read. Much rests on the paging of applicants: each decision shortens
 * the list at the service, so those behind move up and a page number means other people than
 * before. The mishaps are therefore set up just before the press they belong to.
 */
import type { Locator, Page } from '@playwright/test';

import { COMPANION, PLAYER } from '../accounts.ts';
import { changeReply, holdReply, loseReply, loseRequest, pressTwice, refuse, watchRequests } from '../mishaps.ts';
import { button, scrollTo } from '../page.ts';
import { expect, openInPlace, test } from '../support.ts';

/**
 * Waits until the message has gone as well as come. The same text can follow at once, as 操作成功 does
 * in a loop below, and the old message would otherwise be taken for the new one.
 */
async function acknowledge(page: Page, message: string) {
  await expect(page.getByText(message)).toBeVisible();
  await button(page, '知道了').click();
  await expect(page.getByText(message)).toBeHidden();
}

test('a player applies, withdraws and applies again; the founder finds her behind a page of others', async ({
  visit,
}) => {
  const player = await visit({ as: PLAYER, path: '/home/guild' });
  // A locator looks its button up at each use, so this one also serves after the withdrawal has
  // brought the button back.
  const apply = button(player.getByRole('group', { name: '云川陪练社' }), '申请加入公会');
  await refuse(player, '**/regteam', '请稍后再试', { times: 1 });
  const joins = await watchRequests(player, '**/regteam');
  await apply.click();
  await button(player, '确定').click();
  await pressTwice(button(player, '重试'));
  await button(player, '撤销公会申请').click();
  // Both questions are answered with 确定, so the text has to tell which of them is open.
  await expect(player.getByText('确认撤销当前公会申请吗？')).toBeVisible();
  await button(player, '确定').click();
  await apply.click();
  await expect(player.getByText('确认加入该公会吗？')).toBeVisible();
  await button(player, '确定').click();
  await expect(player.getByText('等待审核')).toBeVisible();
  // The refused try, one for the doubled press on 重试, and the application after the withdrawal.
  expect(joins).toHaveLength(3);

  const founder = await visit({ as: COMPANION, path: '/home/guild' });
  // Seeing the founder's own guild first shows that the list has loaded; only then does a missing
  // button at the other guild mean something.
  await expect(founder.getByRole('group', { name: '星河电竞' }).getByRole('button')).toHaveCount(2);
  await expect(founder.getByRole('group', { name: '云川陪练社' }).getByRole('button')).toHaveCount(0);
  // So low that the second page is not asked for at once; its people move up as the first are handled.
  await founder.setViewportSize({ width: 390, height: 600 });
  await openInPlace(founder, '/home/guild-center');
  // Thirteen others and the player.
  await expect(button(founder, '查看未审核陪陪')).toContainText('14');
  await button(founder, '查看未审核陪陪').click();
  const decisions = await watchRequests(founder, '**/team_user_pass');
  // Four decisions leave 10 of 14. Those who stood on the second page have moved up to the first,
  // so simply asking for page 2 next would pass them over.
  for (let handled = 1; handled <= 4; handled++) {
    await pressTwice(founder.getByRole('button', { name: /^同意/ }).first());
    await acknowledge(founder, '操作成功');
    expect(decisions).toHaveLength(handled);
  }
  // She was the last to apply.
  const admit = button(founder, '同意小满不打野');
  await scrollTo(admit, 300);
  await admit.click();
  await acknowledge(founder, '操作成功');

  // Admitted meanwhile, she has nothing left to withdraw, and no closing dialog says otherwise.
  const withdrawals = await watchRequests(player, '**/team_apply_cancel');
  await button(player, '撤销公会申请').click();
  await button(player, '确定').click();
  await button(player, '重试').click();
  await button(player, '取消').click();
  await expect(player.getByText('已通过')).toBeVisible();
  // The page still offered the withdrawal since the decision was made elsewhere. Pressing 重试 sends
  // no second one.
  expect(withdrawals).toHaveLength(1);

  await openInPlace(player, '/home/guild-center');
  await expect(player.getByText('公会资料')).toBeVisible();
});

test('an application is withdrawn after all, where neither the try nor the hall after it came through', async ({
  visit,
}) => {
  const page = await visit({ as: PLAYER, path: '/home/guild' });
  await button(page, '申请加入公会').first().click();
  await button(page, '确定').click();
  await button(page, '撤销公会申请').click();
  // The request itself is lost, so the application still stands at the service and reading the
  // hall again would not be enough: the withdrawal has to be sent once more.
  await loseRequest(page, '**/team_apply_cancel', { times: 1 });
  await loseRequest(page, '**/gonghuilist', { times: 1 });
  await button(page, '确定').click();
  await button(page.getByRole('dialog'), '重试').click();
  await expect(button(page, '申请加入公会').first()).toBeVisible();
});

test('a guild that was just applied to is not offered again, also before the service names it', async ({ visit }) => {
  // Starts on an empty page so that the reply is already changed when the hall first loads.
  const page = await visit({ as: PLAYER, path: 'about:blank' });
  await changeReply(page, '**/mygonghui', (reply) => (reply.data = null));
  await page.goto('/home/guild');
  const guild = page.getByRole('group', { name: '云川陪练社' });
  await button(guild, '申请加入公会').click();
  await button(page, '确定').click();
  // The reply never names the guild, so the page has to go by the application that it has just
  // sent.
  await expect(button(guild, '公会申请待审核')).toBeDisabled();
});

/** The first of two pages of applicants, in a window so low that the second is not asked for at once. */
async function openApplicants(page: Page) {
  await page.setViewportSize({ width: 390, height: 600 });
  await page.goto('/home/guild-members?id=7001&type=2');
  const approve = page.getByRole('button', { name: /^同意/ });
  await approve.first().waitFor();
  return approve;
}

test('nobody is left out where a decision, or the read after it, is late or lost', async ({ visit }) => {
  const page = await visit({ as: COMPANION, path: 'about:blank' });
  const decisions = '**/team_user_pass';
  // Each mishap decides on one applicant and returns the reads that followed, with the page
  // numbers expected of them. They run in this order on the same applicants, so thirteen become
  // twelve, eleven and ten.
  const mishaps = {
    'the read is lost': async (approve: Locator) => {
      await loseRequest(page, '**/team_user', { times: 1 });
      const reads = await watchRequests(page, '**/team_user');
      await approve.click();
      await acknowledge(page, '操作成功');
      // Page 1 is read after the decision and lost, read again, and followed by page 2.
      return { reads, pages: [1, 1, 2] };
    },
    'the end is reached before the answer': async (approve: Locator) => {
      const answer = await holdReply(page, decisions, { times: 1 });
      const reads = await watchRequests(page, '**/team_user');
      await approve.click();
      // One at a time: a press for somebody else would be lost.
      await expect(button(page, /^同意/).nth(1)).toBeDisabled();
      // Reaching the end while the decision is open must not ask for page 2, as the people on it
      // are about to move up. The reads expected below therefore begin with page 1.
      await scrollTo(page.getByText(/继续下滑加载|没有更多陪陪了/), 2000);
      answer.release();
      await acknowledge(page, '操作成功');
      return { reads, pages: [1, 2] };
    },
    'the answer is lost': async (approve: Locator) => {
      await loseReply(page, decisions, { times: 1 });
      const reads = await watchRequests(page, '**/team_user');
      await approve.click();
      // Another device may have turned them away. The third decision of thirteen: the rest fit on one page.
      await acknowledge(page, '网络请求失败，可能已经生效，请核对后再试');
      return { reads, pages: [1] };
    },
  };
  for (const [name, decide] of Object.entries(mishaps)) {
    // The page is opened before the mishap starts to count, so the reads of the opening are left
    // out.
    const { reads, pages } = await decide((await openApplicants(page)).first());
    // Goes on to the end of the list, so that the reads are complete when they are compared.
    await scrollTo(page.getByText('没有更多陪陪了'), 2000);
    expect(
      reads.map((read) => read.postDataJSON().page),
      name,
    ).toEqual(pages);
  }
});

test('starting over brings the texts back, but never deletes a guild approved meanwhile', async ({
  visit,
  service,
}) => {
  const page = await visit({ as: PLAYER, path: '/home/guild-center' });
  const deletions = await watchRequests(page, '**/team_del');
  await button(page, '提交申请').click();
  await acknowledge(page, '名称必填，介绍必填');
  await page.getByPlaceholder('请填写公会名称').fill('小满茶水间');
  await page.getByPlaceholder('请输入公会介绍').fill('慢慢来');
  await pressTwice(button(page, '提交申请'));
  await acknowledge(page, '申请成功，等待审核');

  // The state of the application is read before anything is deleted. Where that read fails,
  // nothing may be deleted.
  await loseRequest(page, '**/team_index', { times: 1 });
  await button(page, '重新申请').click();
  await acknowledge(page, '网络请求失败');
  await button(page, '重新申请').click();
  await expect(page.getByPlaceholder('请填写公会名称')).toHaveValue('小满茶水间');
  await button(page, '提交申请').click();
  await acknowledge(page, '申请成功，等待审核');

  service.world.clock.advance(20);
  await button(page, '重新申请').click();
  await expect(page.getByText('公会名称：小满茶水间')).toBeVisible();
  // 重新申请 was pressed three times: the first stopped at the lost read, the second deleted the
  // application, and the third found the guild approved.
  expect(deletions).toHaveLength(1);
});
