import { PLAYER } from '../accounts.ts';
import { expect, test } from '../support.ts';
import { serveLongList } from './long-list.ts';

test('a list of 1,000 rows draws few of them and keeps its place under another screen', async ({ visit }) => {
  const page = await visit({ as: PLAYER, path: '/policy-detail?id=27&type=pages' });
  await serveLongList(page);
  await page.goto('/events/list');
  const cards = page.getByRole('button', { name: /^查看第\d+场赛事详情$/, includeHidden: true });
  const inSight = (rolled = 0) =>
    cards.evaluateAll(
      (all, by) =>
        all
          .map((card) => ({
            name: card.ariaLabel,
            height: card.clientHeight,
            top: card.getBoundingClientRect().top + by,
          }))
          .flatMap(({ name, top, height }) => (height && top > 100 && top < 800 ? [`${name} ${top}`] : []))
          .sort(),
      rolled,
    );

  await page.getByRole('button', { name: '查看第0场赛事详情' }).hover();
  for (let turn = 0; turn < 40; turn++) await page.mouse.wheel(0, 800);
  await expect(page.getByRole('button', { name: '查看第0场赛事详情' })).toBeHidden();
  let before: string[] = [];
  const isAtRest = async () => {
    const last = before;
    before = await inSight();
    return before.length > 0 && before.join() === last.join();
  };
  await expect.poll(isAtRest).toBe(true);

  // A scroll is told to have ended when the list is covered, and the list believes it once it is back.
  await page.mouse.wheel(0, 10);
  await page.mouse.down();
  await page.mouse.up();
  await page.waitForURL(/detail/, { waitUntil: 'commit' });
  await page.evaluate(() => setTimeout(() => history.back(), 50));
  await expect.poll(() => inSight(10)).toEqual(before);
  expect(await cards.count()).toBeLessThan(40);
});

for (const path of ['/events/list', '/events/matches']) {
  test(`${path} shows no picture of an earlier row while the row's own one loads`, async ({ visit }) => {
    const page = await visit({ as: PLAYER, path: '/policy-detail?id=27&type=pages' });
    await serveLongList(page);
    await page.goto(path);
    const first = page.getByRole('button', { name: '查看第0场赛事详情' });
    await expect(first.locator('img')).toHaveJSProperty('complete', true);

    await page.route('**/pictures/**', () => {});
    await first.hover();
    for (let turn = 0; turn < 10; turn++) await page.mouse.wheel(0, 800);
    await expect(first).toBeHidden();
    const cards = page.getByRole('button', { name: /^查看第\d+场赛事详情$/ });
    const pictures = await cards.evaluateAll((all) =>
      all.map((card) => ({
        own: `/pictures/cover/${card.getAttribute('aria-label')!.match(/\d+/)![0]}.svg`,
        shown: [...card.querySelectorAll('img')].map(({ src }) => new URL(src).pathname),
      })),
    );
    expect(pictures.length).toBeGreaterThan(0);
    for (const { own, shown } of pictures) expect(shown).toEqual([own]);
  });
}
