import { PLAYER } from '../accounts.ts';
import { shown } from '../page.ts';
import { expect, test } from '../support.ts';

// A browser enlarges letters by itself only where it plays a phone.
test.use({ isMobile: true, viewport: { width: 320, height: 640 } });

test('letters of twice the size cut no price, balance or date', async ({ visit }) => {
  const page = await visit({ as: PLAYER });
  for (const [path, text] of [
    ['/me', /^余额 8888$/],
    ['/mall', /^¥299\.00/],
    ['/home/recharge', /^8888$/],
    ['/home/recharge', /^首充得 6480$/],
    ['/events/detail?comp_id=301', / - 20\d\d\.\d\d\.\d\d\s\d\d:\d\d$/],
  ] as const) {
    await page.goto(path);
    await page.addStyleTag({ content: 'body { -webkit-text-size-adjust: 200%; text-size-adjust: 200% }' });
    const isCut = () =>
      shown(page, text)
        .first()
        .evaluate((line) => line.scrollWidth > line.clientWidth || line.scrollHeight > line.clientHeight);
    await expect.poll(isCut, path).toBe(false);
  }
});
