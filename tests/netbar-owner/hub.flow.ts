import { OWNER } from '../accounts.ts';
import { changeReply, holdReply, loseRequest, pressTwice, refuse, watchRequests } from '../mishaps.ts';
import { button, chooseFiles, hear } from '../page.ts';
import { expect, test } from '../support.ts';

const STATUS = '**/api/v4/netbar/status';
const DASHBOARD = '**/owner/dashboard?*';
const PROFILE = '**/owner/profile';

test('two requests bring the figures; an owner turns days and opens the companions', async ({ visit }) => {
  const page = await visit({ as: OWNER, path: '/me' });
  await expect(button(page, '我的网吧')).toBeVisible();
  const asked = await watchRequests(page, '**/api/*/netbar/{status,owner**,owner/**}');
  await button(page, '我的网吧').click();
  await expect(page.getByText('9 单')).toBeVisible();
  await page.getByRole('tab', { name: '网吧分成' }).click();
  expect(asked.map((request) => new URL(request.url()).pathname.split('/').pop())).toEqual(['status', 'dashboard']);
  await expect(button(page, '后一天')).toBeDisabled();

  await changeReply(page, DASHBOARD, ({ data }) => data.hourly_trend.pop(), { times: 1 });
  await button(page, '前一天').click();
  await expect(page.getByText('经营统计数据不完整，请刷新重试')).toBeVisible();
  await expect(page.getByText('营收趋势')).toBeHidden();
  await button(page, '重试').click();
  await expect(page.getByText('7 单')).toBeVisible();
  await expect(page.getByRole('tab', { name: '网吧分成', selected: true })).toBeVisible();

  await button(page, '电竞师管理').click();
  await expect(page.getByText('共 23 位电竞师')).toBeInViewport();
  await button(page, '关闭电竞师管理').click();
  await expect(page.getByText('7 单')).toBeVisible();
  await button(page, '网吧活动').click();
  await button(page, '新建活动').click();
  await page.goBack();
  await expect(page.getByLabel('活动标题')).toBeHidden();
  await page.goBack();
  await expect(page.getByText('9 单')).toBeVisible();
  for (const open of [() => {}, () => page.goto('/me/netbar')]) {
    await open();
    await button(page, '返回我的').click();
    await expect(page).toHaveURL(/\/me$/);
  }
});

test('the page keeps its place while another day is read', async ({ visit }) => {
  const page = await visit({ as: OWNER, path: '/me/netbar' });
  await expect(page.getByText('营收趋势')).toBeVisible();
  const earlier = button(page, '前一天');
  await earlier.evaluate((shown) => shown.scrollIntoView({ block: 'center' }));
  const place = await earlier.boundingBox();
  await holdReply(page, DASHBOARD);
  await earlier.click();
  await expect(page.getByText('正在读取经营数据…')).toBeVisible();
  expect(await earlier.boundingBox()).toEqual(place);
});

test('the page keeps its place while an activity is taken down', async ({ visit }) => {
  const page = await visit({ as: OWNER, path: '/me/netbar' });
  await button(page, '网吧活动').click();
  // By code: a click that something is in the way of scrolls until nothing is.
  const place = await button(page, '下架')
    .nth(2)
    .evaluate((shown: HTMLElement) => {
      shown.scrollIntoView({ block: 'center' });
      shown.click();
      return shown.getBoundingClientRect().y;
    });
  await hear(page, '活动已下架');
  // Half a pixel is no move.
  await expect.poll(async () => (await button(page, '重新发布').first().boundingBox())!.y).toBeCloseTo(place, -1);
});

test('the gear reads a failed identity again, once; a lapsed login gets the prompt', async ({ visit }) => {
  const page = await visit({ as: OWNER, path: '/me/netbar' });
  await expect(page.getByText('营收趋势')).toBeVisible();
  await loseRequest(page, STATUS, { times: 1 });
  await button(page, '编辑资料').click();
  await expect(page.getByText('网络请求失败')).toBeVisible();
  const slow = await holdReply(page, STATUS);
  await pressTwice(button(page, '编辑网吧资料'));
  await expect(button(page, '编辑网吧资料')).toBeDisabled();
  await slow.release();
  await expect(page.getByLabel('网吧简介')).toBeVisible();
  expect(slow.requests).toHaveLength(1);

  await button(page, '返回网吧管理').click();
  await refuse(page, STATUS, '请先登录');
  await button(page, '编辑资料').click();
  await expect(button(page, '去登录')).toBeVisible();
});

test('a changed profile waits for its review, and is public then', async ({ visit, service }) => {
  const venue = service.world.venues.find(7);
  const [, ...kept] = venue.album;
  const page = await visit({ as: OWNER, path: '/me/netbar' });
  await button(page, '编辑资料').click();
  await page.getByLabel('营业时间').fill(' 10:00–24:00');
  await button(page, '删除相册图片1').click();
  await chooseFiles(button(page, '添加相册图片'));
  await hear(page, '图片已上传');
  // The hub draws anew, with the same record.
  await page.setViewportSize({ width: 800, height: 844 });
  await button(page, '编辑网吧资料').click();

  const sent = await watchRequests(page, PROFILE);
  await pressTwice(button(page, '提交资料审核'));
  await expect(button(page, '等待平台审核')).toBeDisabled();
  await expect(page.getByLabel('营业时间')).toHaveValue('10:00–24:00');
  expect(sent).toHaveLength(1);
  expect(venue.hours).toBe('24小时营业');

  service.world.clock.advance(20);
  await button(page, '刷新网吧资料审核状态').click();
  await expect(button(page, '提交资料审核')).toBeEnabled();
  expect(venue).toMatchObject({ hours: '10:00–24:00', album: [...kept, expect.stringMatching(/^\/uploads\//)] });
});

test('a rejected profile comes back with its reason, to be corrected', async ({ visit }) => {
  const page = await visit({ as: OWNER, path: '/me/netbar' });
  await expect(page.getByText('营收趋势')).toBeVisible();
  const rejected = { profile_status: 'rejected', profile_reject_reason: '电话无法接通', pending_contact_phone: 40012 };
  await changeReply(page, STATUS, ({ data }) => Object.assign(data.owner, rejected));
  await button(page, '编辑资料').click();
  await expect(page.getByText('上次未通过：电话无法接通')).toBeInViewport();
  await expect(page.getByLabel('联系电话')).toHaveValue('40012');
  await expect(button(page, '提交资料审核')).toBeEnabled();
});

test('a save that ends after its view was left says so, and reads nothing', async ({ visit }) => {
  const page = await visit({ as: OWNER, path: '/me/netbar' });
  await button(page, '编辑资料').click();
  const { release } = await holdReply(page, PROFILE);
  await button(page, '提交资料审核').click();
  await expect(button(page, '处理中…')).toBeDisabled();
  await button(page, '返回网吧管理').click();

  const asked = await watchRequests(page, STATUS);
  release();
  await hear(page, '资料已提交审核，通过后公开');
  expect(asked).toEqual([]);
});
