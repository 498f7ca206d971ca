import { PLAYER } from '../accounts.ts';
import { reportMountedRows, wheel } from '../measure.ts';
import { changeReply } from '../mishaps.ts';
import { expect, test } from '../support.ts';

const data = Array.from({ length: 1000 }, (_, id) => ({ id: 10_002, user_id: id, nickname: `路人${id}` }));

test('1,000 follows, and back from one of them', async ({ visit }) => {
  const page = await visit({ as: PLAYER });
  await changeReply(page, '**/api/index/followList', (reply) => (reply.data = { data }));
  await page.goto('/me/follows');
  const rows = page.getByText(/^路人\d+$/);
  await reportMountedRows('rows mounted', rows);
  await wheel(page, 20);
  const opened = page.getByText('路人95', { exact: true });
  await opened.scrollIntoViewIfNeeded();
  const place = await opened.boundingBox();
  await opened.click();
  await expect(opened).toBeHidden();
  await page.goBack();
  await expect.poll(() => opened.boundingBox()).toEqual(place);
  await reportMountedRows('rows mounted after coming back', rows);
});

test('1,000 blocked people', async ({ visit }) => {
  const page = await visit({ as: PLAYER });
  await changeReply(page, '**/api/user/blacklist/list', (reply) => (reply.data = { data }));
  await page.goto('/me/blacklist');
  await reportMountedRows('rows mounted', page.getByText(/^路人\d+$/));
});
