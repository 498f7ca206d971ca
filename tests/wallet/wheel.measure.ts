import { PLAYER } from '../accounts.ts';
import { linger, report } from '../measure.ts';
import { changeReply } from '../mishaps.ts';
import { expect, test } from '../support.ts';

const PRIZES = 20;

test('the wheel with 20 prizes', async ({ visit }) => {
  const page = await visit({ as: PLAYER, path: '/me/checkin' });
  await changeReply(page, /lotteryStatus/, ({ data: { prizes } }) => {
    while (prizes.length < PRIZES) prizes.push({ ...prizes.at(-8), id: 100 + prizes.length });
  });
  await page.getByRole('button', { name: '立即签到' }).click();
  await page.getByRole('button', { name: '去抽奖' }).click();
  const disc = page.getByTestId('lottery-wheel-rotating');
  await expect(disc.locator('path')).toHaveCount(PRIZES);
  await linger(page);

  // The time that each frame took in which the disc had moved.
  const frames = await disc.evaluateHandle((element) => {
    const times: number[] = [];
    const watch = (since: number, angle: string) =>
      requestAnimationFrame((now) => {
        if (element.style.transform !== angle) times.push(now - since);
        watch(now, element.style.transform);
      });
    watch(performance.now(), element.style.transform);
    return times;
  });
  await page.getByRole('button', { name: '抽奖 1 次' }).click();
  await expect(page.getByRole('heading', { name: '抽奖结果' })).toBeVisible();

  const times = await frames.jsonValue();
  expect(times.length, 'the wheel has turned').toBeGreaterThan(10);
  report('longest frame of a spin', Math.max(...times), 50, 'ms');
});
