import { PLAYER } from '../accounts.ts';
import { reportMountedRows, wheel } from '../measure.ts';
import { changeReply } from '../mishaps.ts';
import { test } from '../support.ts';

const data = Array.from({ length: 1000 }, (_, id) => ({ id, type: 2, title: '千里挑一', content: '千里挑一' }));

for (const { name, path, call, tab } of [
  { name: 'outfits', path: '/me/outfit', call: '**/api/gift/shopList', tab: '头像框' },
  { name: 'reports', path: '/me/feedback', call: '**/api/feedback/mine', tab: '我的反馈' },
]) {
  test(`1,000 ${name}`, async ({ visit }) => {
    const page = await visit({ as: PLAYER });
    await changeReply(page, call, (reply) => (reply.data = { data }));
    await page.goto(path);
    await page.getByRole('tab', { name: tab }).click();
    await reportMountedRows('rows mounted', page.getByText('千里挑一'));
    await wheel(page);
    await reportMountedRows('rows mounted after 60 wheel steps', page.getByText('千里挑一'));
  });
}
