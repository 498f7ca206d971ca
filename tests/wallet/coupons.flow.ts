import { PLAYER } from '../accounts.ts';
import { changeReply, loseRequest, queryOf } from '../mishaps.ts';
import { scrollTo } from '../page.ts';
import { expect, test } from '../support.ts';

const COUPONS = '**/api/v3/user-coupon/index*';

test('a player looks through the coupons and follows one to where it is spent', async ({ visit }) => {
  const page = await visit({ as: PLAYER, path: '/me/coupons' });
  const button = (name: string | RegExp) => page.getByRole('button', { name });
  const choose = (name: string) => page.getByRole('tab', { name, exact: true }).click();
  const lost = await loseRequest(page, COUPONS, { when: (request) => queryOf(request).page === '2', times: 1 });
  await expect(page.getByText('共 25 张')).toBeVisible();

  await button('展开使用说明：赛事报名满减券').click();
  await expect(page.getByText('来源：平台赠送')).toBeVisible();
  await scrollTo(button('网络请求失败，点此重试'), 2000);
  // The card that showed the notes now shows another coupon.
  await expect(button(/^收起使用说明：(?!赛事报名满减券)/)).toHaveCount(0);
  expect(lost).toHaveLength(1);
  await button('点此重试').click();
  await expect(button(/点此重试|加载更多/)).toBeHidden();

  await choose('不可使用');
  await expect(page.getByText('未生效', { exact: true })).toBeVisible();
  await expect(button(/^找陪陪/)).toHaveCount(0);
  await choose('赛事券');
  await expect(page.getByText('暂无不可使用的优惠券')).toBeVisible();

  await changeReply(page, COUPONS, ({ data }) => delete data.list[1].amount, { times: 1 });
  await choose('可使用');
  await expect(page.getByText('优惠券信息异常，请重新加载')).toBeVisible();
  await button('重新加载').click();
  await button('去报名：新人报名券').click();
  await expect(page).toHaveURL('/events/list');
});
