import { PLAYER } from '../accounts.ts';
import { linger, report, reportLongestTask, reportMountedRows, wheel } from '../measure.ts';
import { changeReply, loseRequest } from '../mishaps.ts';
import { button } from '../page.ts';
import { expect, test } from '../support.ts';

test('1,000 posts', async ({ visit }) => {
  const page = await visit({ as: PLAYER });
  // The first ten hold every kind of card: pictures, a clip, a video, a lock.
  await changeReply(page, '**/api/index/getGoodslist', ({ data }) => {
    data.data = Array.from({ length: 1000 }, (_, index) => ({
      ...data.data[index % 10],
      id: 501 + index,
      userName: `第${index}位`,
    }));
  });
  // The service would call most of them deleted.
  await loseRequest(page, '**/api/goods/goodsdetail');
  let mediaRequests = 0;
  page.on('request', (request) => (mediaRequests += Number(request.resourceType() === 'media')));
  await page.goto('/square');
  const cards = page.getByRole('button', { name: '查看动态详情', includeHidden: true });
  await reportMountedRows('cards mounted', cards);
  await linger(page);

  await reportLongestTask('longest task in 60 wheel steps', page, () => wheel(page));
  await expect(page.getByText('第0位')).toBeHidden();
  await reportMountedRows('cards mounted after them', cards);
  report('clips and videos requested by scrolling', mediaRequests, 0);

  const name = page.getByText(
    await button(page, '查看评论')
      .first()
      .locator('../..')
      .getByText(/^第\d+位$/)
      .innerText(),
  );
  // Once it is in sight, others come before it.
  const comments = button(page.locator('[data-index]', { has: name }), '查看评论');
  await comments.scrollIntoViewIfNeeded();
  const place = await name.boundingBox();
  await comments.click();
  await expect(button(page, '返回')).toBeVisible();
  await reportMountedRows('cards mounted under a post', cards);
  await page.goBack();
  await expect.poll(() => name.boundingBox()).toEqual(place);
  await reportMountedRows('cards mounted back at the same place', cards);
});
