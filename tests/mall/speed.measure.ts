import { PLAYER } from '../accounts.ts';
import { linger, reportLongestTask, reportMountedRows, wheel } from '../measure.ts';
import { changeReply } from '../mishaps.ts';
import { expect, test } from '../support.ts';

test('1,000 products', async ({ visit }) => {
  const page = await visit({ as: PLAYER });
  await changeReply(page, '**/api/v2/mall/products?*', ({ data }) => {
    data.items = Array.from({ length: 1000 }, (_, index) => ({
      ...data.items[index % 20],
      id: index + 1,
      title: `第${index + 1}件商品`,
    }));
    data.total = 0;
  });
  await page.goto('/mall');
  const cards = page.getByRole('button', { name: /^第\d+件商品，/, includeHidden: true });
  await reportMountedRows('cards mounted', cards);
  await linger(page);

  await reportLongestTask('longest task in 60 wheel steps', page, () => wheel(page));
  await expect(page.getByRole('button', { name: /^第1件商品，/ })).toBeHidden();
  await reportMountedRows('cards mounted after them', cards);

  // The middle of the window may fall between two cards.
  const inSight = await page.evaluate(
    () =>
      document.elementFromPoint(100, 400)?.closest('[aria-label]')?.ariaLabel ??
      document.elementFromPoint(100, 430)!.closest('[aria-label]')!.ariaLabel!,
  );
  const card = page.getByRole('button', { name: inSight, exact: true });
  const place = await card.boundingBox();
  // So far down the service knows no such product: its page covers the list all the same.
  await card.click();
  await page.getByRole('button', { name: '返回商城' }).click();
  await expect.poll(() => card.boundingBox()).toEqual(place);
  await reportMountedRows('cards mounted after coming back', cards);
});
